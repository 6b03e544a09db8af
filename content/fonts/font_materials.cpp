#include "content/fonts/font_materials.h"

#include "engine/assets/asset_catalogue.h"
#include "engine/painter/letter_material.h"
#include "engine/rendering/material.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

struct Letters {
  std::string_view Name;
  Engine::Colour Edge;
};
constexpr Letters MATERIALS[] = {
    {"Title_Letters", Engine::Hex(0x14263F)},
    {"Number_Letters", Engine::Hex(0x0E1C30)},
};

}  // namespace

void DefineFontMaterials(Engine::World& world) {
  world.Get<Engine::AssetCatalogue>().AddMaker([](const std::string& name, const Engine::AssetType& type) {
    for (const Letters& letters : MATERIALS) {
      if (type.Id() != typeid(Engine::Material) || !name.starts_with(letters.Name)) continue;
      const auto material = Engine::New<Engine::Material>(name);
      material->SetColour(Engine::LETTER_EDGE, letters.Edge);
      return Engine::Asset(material);
    }
    return Engine::Asset();
  });
}

}  // namespace Zal
