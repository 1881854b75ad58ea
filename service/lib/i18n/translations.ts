/** English and Russian by Polish text. `{}` are placeholders, in the same order in each language. */
export type Translations = Record<string, readonly [english: string, russian: string]>

export const sentences = {
  // All routes
  'Aplikacja wysłała niepełne dane. Odśwież ją i spróbuj ponownie.': [
    'The app sent incomplete data. Refresh it and try again.',
    'Приложение отправило неполные данные. Обновите его и попробуйте ещё раз.',
  ],
  'Brak uprawnień.': ['You don’t have access to this.', 'У вас нет к этому доступа.'],
  'Chwilowy błąd serwera. Spróbuj ponownie za chwilę.': [
    'The server has a problem at the moment. Please try again shortly.',
    'Временная неполадка на сервере. Попробуйте чуть позже.',
  ],
  'Dodaj plik.': ['Add a file.', 'Добавьте файл.'],
  'Dodaj zdjęcie.': ['Add a photo.', 'Добавьте фото.'],
  'Nie udało się odczytać wysłanych danych.': [
    'The data that was sent can’t be read.',
    'Не удалось прочитать отправленные данные.',
  ],
  'Nie znaleziono.': ['Not found.', 'Не найдено.'],
  'Nieprawidłowe żądanie.': ['Invalid request.', 'Неверный запрос.'],
  'Zdjęcie może mieć najwyżej 120 megapikseli.': [
    'A photo can have 120 megapixels at most.',
    'Фотография может иметь не более 120 мегапикселей.',
  ],
  'Plik lub treść jest za duża.': ['The file or text is too large.', 'Файл или текст слишком большой.'],
  'Sesja wygasła — zaloguj się ponownie.': [
    'Your session has expired. Please sign in again.',
    'Сеанс истёк. Войдите снова.',
  ],
  'Tego pliku tu nie ma. Dodaj go jeszcze raz.': [
    'This file isn’t here. Please add it again.',
    'Этого файла здесь нет. Добавьте его ещё раз.',
  ],
  'Ten rodzaj pliku nie jest obsługiwany.': [
    'This type of file isn’t supported.',
    'Файлы этого типа не поддерживаются.',
  ],
  'Teraz nie można niczego zapisać. Spróbuj ponownie później.': [
    'Nothing can be saved at the moment. Please try again later.',
    'Сейчас ничего нельзя сохранить. Попробуйте позже.',
  ],
  'To zbyt wiele naraz. Spróbuj ponownie później.': [
    'That’s too much at once. Please try again later.',
    'Слишком много всего сразу. Попробуйте позже.',
  ],
  'Zbyt wiele prób. Spróbuj ponownie później, najdalej za godzinę.': [
    'Too many attempts. Try again later, in an hour at the latest.',
    'Слишком много попыток. Попробуйте позже, самое большее через час.',
  ],
  'Zdjęcie musi być w formacie JPEG, PNG lub WebP.': [
    'The photo has to be a JPEG, PNG or WebP file.',
    'Фото должно быть в формате JPEG, PNG или WebP.',
  ],
  'Zdjęcia jednej oferty mogą mieć razem najwyżej 100 MB.': [
    'The photos of one listing can be up to 100 MB in total.',
    'Фото одного объявления вместе — не больше 100 МБ.',
  ],
  'Zdjęcie może mieć najwyżej 20 MB.': ['A photo can be up to 20 MB in size.', 'Размер фото — не больше 20 МБ.'],

  // Accounts
  'E-mail jest już potwierdzony.': ['This email is already confirmed.', 'Этот e-mail уже подтверждён.'],
  'Hasło musi mieć co najmniej 6 znaków.': [
    'The password must be at least 6 characters.',
    'Пароль должен быть не короче 6 символов.',
  ],
  'Imię i nazwisko można poprawić tylko raz.': [
    'You can correct your name only once.',
    'Исправить имя можно только один раз.',
  ],
  'Klucz Passkey nie został przyjęty. Spróbuj ponownie.': [
    'The passkey was not accepted. Please try again.',
    'Ключ Passkey не принят. Попробуйте ещё раз.',
  ],
  'Konta administratora nie można usunąć w aplikacji.': [
    'An administrator’s account can’t be deleted in the app.',
    'Аккаунт администратора нельзя удалить в приложении.',
  ],
  'Konto jest zablokowane.': ['This account is blocked.', 'Этот аккаунт заблокирован.'],
  'Konto nie ma numeru telefonu.': ['This account has no phone number.', 'В аккаунте нет номера телефона.'],
  'Najpierw potwierdź swój adres e-mail.': [
    'Confirm your email address first.',
    'Сначала подтвердите свой адрес e-mail.',
  ],
  'Najpierw zweryfikuj numer telefonu kodem SMS.': [
    'Verify your phone number by SMS first.',
    'Сначала подтвердите номер телефона по SMS.',
  ],
  'Nie ma takiego użytkownika.': ['There is no such user.', 'Такого пользователя нет.'],
  'Nie możesz zablokować administratora.': [
    'You can’t block an administrator.',
    'Нельзя заблокировать администратора.',
  ],
  'Nie możesz zablokować siebie.': ['You can’t block yourself.', 'Нельзя заблокировать себя.'],
  'Nie znaleziono konta z tym adresem.': [
    'There is no account with this email address.',
    'Аккаунт с таким e-mail не найден.',
  ],
  'Nie znaleziono użytkownika.': ['User not found.', 'Пользователь не найден.'],
  'Nieprawidłowe dane logowania.': ['Wrong email or password.', 'Неверный e-mail или пароль.'],
  'Nieprawidłowe hasło.': ['Wrong password.', 'Неверный пароль.'],
  'Nieprawidłowy kod.': ['Wrong code.', 'Неверный код.'],
  'Numer telefonu jest już zweryfikowany.': [
    'This phone number is already verified.',
    'Этот номер телефона уже подтверждён.',
  ],
  'Podaj hasło.': ['Enter your password.', 'Введите пароль.'],
  'Podaj numer telefonu z kodem kraju, np. +48500600700.': [
    'Enter the phone number with its country code, e.g. +48500600700.',
    'Укажите номер телефона с кодом страны, например +48500600700.',
  ],
  'Podaj poprawny adres e-mail.': ['Enter a valid email address.', 'Укажите правильный e-mail.'],
  'Ten adres e-mail ma już konto.': ['This email address is already in use.', 'Этот e-mail уже занят.'],
  'Ten kod wpisano błędnie pięć razy. Poproś o nowy.': [
    'This code has been entered wrongly five times. Ask for a new one.',
    'Код пять раз введён неверно. Запросите новый.',
  ],
  'Ten numer telefonu ma już konto.': ['This phone number is already in use.', 'Этот номер телефона уже занят.'],
  'To jest Twój obecny adres e-mail.': ['This is your present email address.', 'Это ваш текущий e-mail.'],
  'To konto nie ma hasła.': ['This account has no password.', 'У этого аккаунта нет пароля.'],
  'To konto nie ma klucza Passkey.': ['This account has no passkey.', 'В этом аккаунте нет ключа Passkey.'],
  'Wysyłka SMS jest chwilowo wyłączona.': ['No SMS can be sent at the moment.', 'Отправка SMS временно недоступна.'],
  'Zbyt wiele prób logowania.': ['Too many sign-in attempts.', 'Слишком много попыток входа.'],
  'Zweryfikowanego numeru telefonu nie można zmienić.': [
    'A verified phone number can’t be changed.',
    'Подтверждённый номер телефона нельзя изменить.',
  ],

  // Listings
  'Cena musi być większa od zera.': ['The price has to be greater than 0.', 'Цена должна быть больше 0.'],
  'Dodaj zdjęcie: bez niego oferta nie wróci na rynek.': [
    'Add a photo: without one this listing can’t go back on the market.',
    'Добавьте фото: без него объявление нельзя вернуть на рынок.',
  ],
  'Oferta czeka na sprawdzenie przez moderatora.': [
    'This listing is waiting for a moderator to check it.',
    'Объявление ждёт проверки модератором.',
  ],
  'Oferta może mieć najwyżej {} zdjęć.': [
    'A listing can have up to {} photos.',
    'Фотографий в объявлении может быть не больше {}.',
  ],
  'Pasuje do Twojego radaru': ['Matches your Radar', 'Подходит вашему Радару'],
  'Pinezka leży w innym mieście: {}, a w ofercie jest {}.': [
    'The pin is in another city: {}, but the listing says {}.',
    'Метка стоит в другом городе: {}, а в объявлении указано: {}.',
  ],
  'Podaj numer księgi wieczystej w postaci WA4M/00012345/6.': [
    'Enter the land registry number like this: WA4M/00012345/6.',
    'Введите номер земельной книги по образцу WA4M/00012345/6.',
  ],
  'Podaj pełny adres strony, zaczynający się od https://.': [
    'Enter the full web address, starting with https://.',
    'Введите полный адрес страницы, начиная с https://.',
  ],
  'Podaj powierzchnię.': ['Enter the area.', 'Укажите площадь.'],
  'Powierzchnia musi być większa od zera.': ['The area has to be greater than 0.', 'Площадь должна быть больше 0.'],
  'Prowizja agenta to 0% albo co najmniej 0,5% ceny.': [
    'Agent commission is 0% or at least 0.5% of the price.',
    'Комиссия агента — 0% или не меньше 0,5% цены.',
  ],
  'Prowizję może podać tylko konto agenta.': [
    'Only an agent’s account can set a commission.',
    'Указать комиссию может только агент.',
  ],
  'Ta oferta jest już sprawdzona w księdze wieczystej.': [
    'This listing has already been checked in the land registry.',
    'Это объявление уже проверено по земельной книге.',
  ],
  'Ta nieruchomość jest już sprzedana.': ['This property has already been sold.', 'Этот объект уже продан.'],
  'Tej oferty nie ma teraz na rynku.': [
    'This listing isn’t on the market now.',
    'Этого объявления сейчас нет на рынке.',
  ],
  'Tej oferty już nie ma.': ['This listing no longer exists.', 'Этого объявления больше нет.'],

  // Listings from other portals
  'Lokalizacja przybliżona': ['Approximate location', 'Примерное расположение'],
  'Oferta utworzona. Czeka na sprawdzenie przez moderatora.': [
    'Listing created. It is waiting for a moderator to check it.',
    'Объявление создано. Оно ждёт проверки модератором.',
  ],
  'Potwierdź, że masz prawo wykorzystać treść tego ogłoszenia.': [
    'Confirm that you have the right to use this listing’s content.',
    'Подтвердите, что имеете право использовать материалы этого объявления.',
  ],
  'Ten link nie prowadzi do ogłoszenia na obsługiwanym portalu.': [
    'This link doesn’t lead to a listing on a supported portal.',
    'Эта ссылка не ведёт на объявление поддерживаемого портала.',
  ],
  'To ogłoszenie już wygasło i nie da się go odczytać.': [
    'This listing has expired and can’t be read any more.',
    'Это объявление уже истекло, прочитать его нельзя.',
  ],

  // Deals
  'Cena w tej transakcji jest uzgodniona.': [
    'The price in this deal is already agreed.',
    'Цена в этой сделке уже согласована.',
  ],
  'Druga strona nie ma już konta.': [
    'The other party no longer has an account.',
    'У другой стороны больше нет аккаунта.',
  ],
  'Druga strona usunęła tę transakcję.': [
    'The other party has deleted this deal.',
    'Другая сторона удалила эту сделку.',
  ],
  'Nie można usunąć transakcji, w której coś uzgodniono.': [
    'A deal in which something has been agreed can’t be deleted.',
    'Нельзя удалить сделку, в которой уже что-то согласовано.',
  ],
  'Odpowiedź może dotyczyć tylko najnowszej propozycji drugiej strony.': [
    'You can only answer the other party’s latest proposal.',
    'Ответить можно только на последнее предложение другой стороны.',
  ],
  'Opinia może dotyczyć tylko drugiej strony transakcji.': [
    'You can only review the other party of the deal.',
    'Отзыв можно оставить только о другой стороне сделки.',
  ],
  'Opinię można dodać po zamknięciu transakcji.': [
    'You can leave a review once the deal is closed.',
    'Отзыв можно оставить после закрытия сделки.',
  ],
  'Pliki jednej transakcji mogą mieć razem najwyżej 50 MB.': [
    'The files of one deal can be up to 50 MB in total.',
    'Файлы одной сделки вместе — не больше 50 МБ.',
  ],
  'Ta oferta jest zamknięta.': ['This listing is closed.', 'Это объявление закрыто.'],
  'Ta oferta nie przyjmuje nowych propozycji.': [
    'This listing doesn’t take new proposals.',
    'По этому объявлению новые предложения не принимаются.',
  ],
  'Moderator zdjął tę ofertę z rynku: negocjacje są wstrzymane.': [
    'A moderator has taken this listing off the market: negotiations are on hold.',
    'Модератор снял это объявление с рынка: переговоры приостановлены.',
  ],
  'Ta propozycja nie czeka na odpowiedź.': [
    'This proposal isn’t waiting for an answer.',
    'Это предложение не ждёт ответа.',
  ],
  'Ta propozycja nie jest już aktualna. Możesz zaproponować swoją cenę.': [
    'This proposal is no longer valid. You can propose your own price.',
    'Это предложение уже неактуально. Вы можете предложить свою цену.',
  ],
  'Ta transakcja jest zamknięta.': ['This deal is closed.', 'Эта сделка закрыта.'],
  'Ta transakcja ma już Twoją opinię.': [
    'You have already reviewed this deal.',
    'Вы уже оставили отзыв об этой сделке.',
  ],
  'Ten termin został zastąpiony innym. Możesz zaproponować nowy.': [
    'This date has been replaced by another one. You can propose a new one.',
    'Эту дату заменили другой. Вы можете предложить новую.',
  ],
  'Termin prezentacji jest już uzgodniony.': [
    'The presentation date is already agreed.',
    'Дата показа уже согласована.',
  ],
  'Termin prezentacji musi leżeć w przyszłości.': [
    'The presentation date has to be in the future.',
    'Дата показа должна быть в будущем.',
  ],
  'To Twoja oferta: nie możesz jej negocjować.': [
    'This is your own listing: you can’t negotiate it.',
    'Это ваше объявление: вести по нему переговоры нельзя.',
  ],
  'Twoja propozycja czeka na odpowiedź drugiej strony.': [
    'Your proposal is waiting for the other party’s answer.',
    'Ваше предложение ждёт ответа другой стороны.',
  ],

  // Open houses and auctions
  'Dzień otwarty musi mieć od 1 do {} terminów.': [
    'An open house needs from 1 to {} slots.',
    'В дне открытых дверей должно быть от 1 до {} слотов.',
  ],
  'Gospodarz nie rezerwuje terminu u siebie.': [
    'You can’t book a visit at your own open house.',
    'Нельзя записаться на собственный день открытых дверей.',
  ],
  'Jedna oferta może mieć naraz najwyżej {} dni otwartych.': [
    'A listing can have up to {} open houses at a time.',
    'Дней открытых дверей по одному объявлению может быть не больше {}.',
  ],
  'Koniec licytacji musi leżeć w przyszłości i po jej początku.': [
    'The auction has to end in the future, and after its start.',
    'Аукцион должен закончиться в будущем и позже, чем начнётся.',
  ],
  'Koniec terminu musi być po jego początku.': [
    'The slot has to end after its start.',
    'Слот должен закончиться позже, чем начнётся.',
  ],
  'Masz już rezerwację na ten dzień otwarty. Anuluj ją, aby wybrać inny termin.': [
    'You already have a reservation for this open house. Cancel it to choose another time.',
    'Вы уже записаны на этот день открытых дверей. Отмените бронь, чтобы выбрать другое время.',
  ],
  'Minimalna oferta to {}.': ['The minimum bid is {}.', 'Минимальная ставка — {}.'],
  'Na ten termin nie ma tylu wolnych miejsc.': [
    'There aren’t that many spots left at this time.',
    'На это время нет столько свободных мест.',
  ],
  'Organizator nie licytuje u siebie.': [
    'You can’t bid in your own auction.',
    'Нельзя делать ставки на собственном аукционе.',
  ],
  'Ta kwota wygląda na pomyłkę: teraz możesz dać najwyżej {}.': [
    'This amount looks like a mistake: right now you can bid {} at most.',
    'Похоже, в сумме ошибка: сейчас можно предложить не больше {}.',
  ],
  'Ta licytacja jest zakończona.': ['This auction has ended.', 'Этот аукцион завершён.'],
  'Ta licytacja nie przyjmuje teraz ofert.': [
    'This auction isn’t taking bids right now.',
    'Сейчас на этом аукционе ставки не принимаются.',
  ],
  'Ta oferta ma już otwartą licytację.': [
    'This listing already has an open auction.',
    'По этому объявлению уже открыт аукцион.',
  ],
  'Ten termin jest już zajęty.': ['This time is already taken.', 'Это время уже занято.'],
  'Ten termin jest nieaktualny.': ['This time is no longer available.', 'Это время уже недоступно.'],
  'Termin musi leżeć w przyszłości.': ['The time has to be in the future.', 'Время должно быть в будущем.'],
  'W tym czasie ta oferta ma już dzień otwarty.': [
    'This listing already has an open house at that time.',
    'На это время по объявлению уже назначен день открытых дверей.',
  ],
  'Wydarzenie może dotyczyć tylko aktywnej oferty.': [
    'An event needs an active listing.',
    'Событие можно создать только для активного объявления.',
  ],
  'Wydarzenie musi się skończyć w ciągu {} dni.': [
    'The event has to end within {} days.',
    'Событие должно закончиться в течение {} дней.',
  ],

  // Messages, blocks and reports
  'Nie możesz pisać do siebie.': ['You can’t message yourself.', 'Нельзя писать самому себе.'],
  'Nie możesz zgłosić siebie.': ['You can’t report yourself.', 'Нельзя пожаловаться на себя.'],
  'Nie możesz zgłosić własnej oferty.': [
    'You can’t report your own listing.',
    'Нельзя пожаловаться на своё объявление.',
  ],
  'Odblokuj tę osobę, aby coś z nią ustalić.': [
    'Unblock this person to arrange anything with them.',
    'Разблокируйте этого человека, чтобы с ним договориться.',
  ],
  'Odblokuj tę osobę, aby do niej napisać.': [
    'Unblock this person to message them.',
    'Разблокируйте этого человека, чтобы ему написать.',
  ],
  'Teraz nie można tego ustalić. Spróbuj ponownie później.': [
    'This can’t be arranged right now. Please try again later.',
    'Сейчас об этом нельзя договориться. Попробуйте позже.',
  ],
  'Wiadomość nie może zaczynać się od tego znacznika.': [
    'A message can’t begin with this marker.',
    'Сообщение не может начинаться с этой метки.',
  ],
  'Wybierz powód zgłoszenia.': ['Choose a reason for the report.', 'Выберите причину жалобы.'],
  'Zaloguj się, aby wysłać zgłoszenie.': ['Sign in to submit a report.', 'Войдите, чтобы отправить жалобу.'],
  'Zgłaszana treść nie istnieje.': [
    'What you are reporting no longer exists.',
    'То, на что вы жалуетесь, больше не существует.',
  ],
} satisfies Translations
