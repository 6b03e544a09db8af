// The file of a content bundle: a list of named assets with what is known of them, and of scenes. Integers
// and floats are little-endian; a text is its length in bytes, as an unsigned 32-bit integer, and its bytes.
//
//   8 bytes  "FXBUNDLE"
//   uint32   the format's version: 1
//   uint32   1 when the bundle gives any asset that it is asked for, 0 when it gives only those listed
//   uint32   the number of assets, and for each:
//     text   its type, as in "Sprite" or "SceneObject"; empty when it serves as any
//     text   its name
//     int32  width, int32 height, float seconds, text content: see AssetFacts
//   uint32   the number of scenes, and for each:
//     text   its name
//     uint32 the number of templates that it is made of, and the name of each as a text
//
// Nothing follows. A file that is cut short, too long, or holds impossible values is refused as a whole.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset_catalogue.h"

namespace Engine {

struct BundledAsset {
  std::string Type;
  std::string Name;
  AssetFacts Facts = {};
};

struct BundledScene {
  std::string Name;
  std::vector<std::string> Templates = {};
};

struct BundleContent {
  bool GivesAnyAsset = false;
  std::vector<BundledAsset> Assets = {};
  std::vector<BundledScene> Scenes = {};
};

std::string WriteBundle(BundleContent content);
// None when the bytes aren't a bundle.
std::optional<BundleContent> ReadBundle(std::string_view bytes);

// The CRC-32 that goes with a bundle's address.
uint32_t ChecksumOf(std::string_view bytes);

}  // namespace Engine
