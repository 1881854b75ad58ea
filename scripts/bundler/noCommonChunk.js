// Metro moves code that several lazy chunks share into a common chunk, which every visitor loads at the start. There is
// no setting against that. With this patch each chunk has its own copy, and the app uses the first one that loads.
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
