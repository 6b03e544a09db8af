// Makes any asset from its name and type, without authored art: pictures with a plausible size, sounds with a
// length, templates built from the fields of their components. What is known of the asset goes before what is
// guessed. World::Get<AssetCatalogue>() gives the world's one.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "engine/assets/asset.h"

namespace Engine {

class TextAsset;

// What is known of an asset beside its name. A zero or an empty content leaves the fact to the catalogue.
struct AssetFacts {
  int32_t Width = 0, Height = 0;  // pixels of a texture or sprite
  float Seconds = 0;              // the length of a sound
  // A text's bytes, a picture's file, a material's shader.
  std::string Content = {};

  bool operator==(const AssetFacts&) const = default;
};

class AssetCatalogue {
 public:
  explicit AssetCatalogue(World& world);

  // A new object, or the template of this name: the one that Templates knows, else a new one for this name.
  // An ending, as in "Icon_Coin.png", only tells people what the asset is.
  Asset Make(const std::string& fileName, const AssetType& type, const AssetFacts& facts = {});
  template <class T>
  auto Make(const std::string& name, const AssetFacts& facts = {}) {
    return Make(name, AssetType::Of<T>(), facts).template As<T>();
  }

  // Makes assets that the catalogue can't know of: a species' model, say. It answers none for all others. The
  // maker that was added last is asked first.
  using Maker = std::function<Asset(const std::string& name, const AssetType& type)>;
  void AddMaker(Maker maker) { _makers.push_back(std::move(maker)); }

  // Says how objects of a class are filled; without that they have nothing but their name.
  template <class T>
  void Define(std::function<void(T&, const AssetFacts&)> fill) {
    _fillers[typeid(T)] = [fill = std::move(fill)](Object& made, const AssetFacts& facts) {
      fill(static_cast<T&>(made), facts);
    };
  }

  // A text that ships with the client: the file of this name in the package's folder "resources", where it
  // ends in ".txt" or ".json". None when there is no such file.
  Ptr<TextAsset> FindText(const std::string& name) const;

 private:
  World& _world;
  std::vector<Maker> _makers;
  std::unordered_map<std::type_index, std::function<void(Object&, const AssetFacts&)>> _fillers;
};

}  // namespace Engine
