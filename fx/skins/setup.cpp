// What the record of all creatures' looks names (GlobalCreatureVisualData): the shaders of their skins, and the cloak of
// those that hide. And the light in which the rarest species are holograms.
#include "core/setup/setup.h"

#include "engine/assets/asset_catalogue.h"
#include "engine/rendering/material.h"
#include "engine/scene/world.h"
#include "fx/skins/creature_shaders.h"

namespace Zal {
namespace {

using Engine::Asset;

constexpr std::pair<std::string_view, std::string_view> SHADERS[] = {
    {"CreatureSkin", CreatureShaders::PLAIN},
    {"CreatureFur10", CreatureShaders::FUR[0]},
    {"CreatureFur5", CreatureShaders::FUR[1]},
    {"CreatureFur2", CreatureShaders::FUR[2]},
};

Asset Make(const std::string& name, const Engine::AssetType& type) {
  if (type.Id() == typeid(Engine::Material) && name == "CreatureCloak") {
    const auto cloak = Engine::New<Engine::Material>(name);
    cloak->SetColour(Engine::Material::MAIN_COLOUR, {0.7f, 0.85f, 1, 0.35f});
    cloak->SetFloat("_Shine", 0.3f);
    return Asset(cloak);
  }
  if (type.Id() == typeid(Engine::Material) && name == "VioletHologram") {
    const auto light = Engine::New<Engine::Material>(name);
    light->SetColour("_HologramColor", {1.8f, 0.7f, 1, 1});
    return Asset(light);
  }
  for (const auto& [known, shader] : SHADERS) {
    if (type.Id() == typeid(Engine::Shader) && name == known)
      return Asset(Engine::New<Engine::Shader>(std::string(shader)));
  }
  return {};
}

const Setup CREATURE_LOOKS([](Engine::World& world) { world.Get<Engine::AssetCatalogue>().AddMaker(&Make); });

}  // namespace
}  // namespace Zal
