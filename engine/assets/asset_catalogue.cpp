#include "engine/assets/asset_catalogue.h"

#include "engine/assets/image_decoder.h"
#include "engine/assets/text_asset.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/sound_names.h"
#include "engine/core/log.h"
#include "engine/files/directories.h"
#include "engine/rendering/material.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"

namespace Engine {

namespace {

bool Mentions(const std::string& name, std::string_view word) {
  const auto isSame = [](char letter, char wanted) { return (letter | 0x20) == wanted; };
  return std::search(name.begin(), name.end(), word.begin(), word.end(), isSame) != name.end();
}

// Pictures that fill the screen say so in their names; most others are icons.
void FillTexture(Texture& texture, const AssetFacts& facts) {
  if (const Ptr<Texture> decoded = DecodeImage(texture.Name, facts.Content)) {
    texture = std::move(*decoded);
    return;
  }
  if (!facts.Content.empty()) LogWarning("Engine.Assets", "The picture " + texture.Name + " can't be read.");
  const bool isLarge = Mentions(texture.Name, "background") || Mentions(texture.Name, "loading");
  texture.Width = facts.Width > 0 ? facts.Width : isLarge ? 1080 : 256;
  texture.Height = facts.Height > 0 ? facts.Height : isLarge ? 1920 : 256;
}

void FillSprite(Sprite& sprite, const AssetFacts& facts) {
  sprite.Texture = New<Texture>(sprite.Name, 0, 0);
  FillTexture(*sprite.Texture, facts);
  sprite.Piece = {0, 0, float(sprite.Texture->Width), float(sprite.Texture->Height)};
}

void FillSound(AudioClip& clip, const AssetFacts& facts) {
  clip.Length = facts.Seconds > 0 ? facts.Seconds : ScoreFor(clip.Name).Seconds;
}

}  // namespace

AssetCatalogue::AssetCatalogue(World& world) : _world(world) {
  Define<Texture>(FillTexture);
  Define<Sprite>(FillSprite);
  Define<AudioClip>(FillSound);
  Define<Material>([](Material& material, const AssetFacts& facts) { material.Shader = facts.Content; });
  Define<TextAsset>([](TextAsset& text, const AssetFacts& facts) { text.Text = facts.Content; });
}

Asset AssetCatalogue::Make(const std::string& fileName, const AssetType& type, const AssetFacts& facts) {
  const std::string name = fileName.substr(0, fileName.rfind('.'));
  if (facts == AssetFacts()) {
    for (auto maker = _makers.rbegin(); maker != _makers.rend(); ++maker) {
      if (Asset made = (*maker)(name, type)) return made;
    }
  }
  if (type.IsTemplate()) {
    Templates& templates = _world.Get<Templates>();
    if (!templates.IsDefined(name)) templates.Define(name, [type](SceneObject& root) { type.AddTo(root); });
    return templates.Find(name);
  }
  const Ptr<Object> made = type.New(name);
  if (!made) return {};
  const auto filler = _fillers.find(type.Id());
  if (filler != _fillers.end()) filler->second(*made, facts);
  return made;
}

Ptr<TextAsset> AssetCatalogue::FindText(const std::string& name) const {
  const Folder& package = _world.Get<Directories>().Package;
  for (const char* ending : {".txt", ".json"}) {
    if (std::optional<std::string> text = package.ReadIfThere("resources/" + name + ending)) {
      return New<TextAsset>(name, std::move(*text));
    }
  }
  return nullptr;
}

}  // namespace Engine
