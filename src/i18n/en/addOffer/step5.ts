import { step5Ai } from './step5Ai'

export const step5 = {
  header: 'Photos and description',
  restoreDescription: 'Restore my text',
  capacity: {
    photos: 'Photos',
    diskSpace: 'File size',
    suffixPhotos: 'pcs',
    suffixMb: 'MB',
  },
  sections: {
    photoGrid: 'Listing photos',
    title: 'Listing title',
    floorPlan: 'Floor plan',
    description: 'Description',
  },
  coverBadge: 'COVER',
  gallery: {
    open: 'Open gallery',
    addMore: 'Add more photos',
    sizing: 'Calculating size (converting previews)…',
  },
  titlePlaceholder: 'e.g. Bright apartment with a balcony',
  floorPlan: {
    upload: 'Add floor plan',
  },
  footerHint:
    'The first photo is your cover in lists; drag the thumbnails to change the order. Use good light and clear framing. A floor plan builds trust in the layout. The description rounds out the details you entered and must match the real property, even if a generator wrote it.',
  alerts: {
    photoAccess: {
      title: 'No access to photos',
      message:
        'To add photos to your listing, allow Brontavi access to your photo library (Settings → Brontavi → Photos).',
    },
    photoLimit: {
      title: 'Photo limit reached',
      message: 'Maximum limit of {{max}} photos reached.',
    },
    storageLimit: {
      title: 'Files too large',
      message: [
        'After conversion (e.g. HEIC→JPEG) the photos are over the upload limit of 20 MB.',
        'Remove some of them or choose smaller files.',
      ].join('\n'),
      tooLarge: 'Did not fit: {{photo}}.',
      othersMissing: 'The photos picked after it were not added either: {{count}}.',
      photoNumber: 'photo no. {{number}}',
    },
    notPictures: {
      title: 'Not a photo',
      message: 'Not added: {{names}}. Choose JPEG, PNG, or WebP files.',
    },
    addPhotosFailed: {
      title: 'Could not add photos',
      message: 'Check access to your photo library and try again.',
    },
    floorPlanFailed: {
      title: 'Could not add the floor plan',
      message: 'Check access to your photo library and try again.',
    },
  },
  ai: step5Ai,
}
