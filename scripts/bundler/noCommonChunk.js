// What several files that load later have in common, the bundler moves into one that every visitor loads at the start,
// and it has no setting for that. With this, each of them keeps a copy; the app uses the one that came first.
const { readFileSync } = require('node:fs')
const { Module } = require('node:module')
const { dirname } = require('node:path')

const path = require.resolve('@expo/metro-config/build/serializer/serializeChunks')
const code = readFileSync(path, 'utf8')
const changed = code.replace('= extractCommonChunk(chunks, graph, options)', '= undefined')
if (changed === code) throw new Error(`${path} has changed: see how it now puts together what files have in common.`)

const copy = Object.assign(new Module(path), { filename: path, paths: Module._nodeModulePaths(dirname(path)) })
copy._compile(changed, path)
require(path).graphToSerialAssetsAsync = copy.exports.graphToSerialAssetsAsync
