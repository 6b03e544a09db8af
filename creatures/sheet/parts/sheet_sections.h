// What the creature's sheet shows below the creature: sections, which other folders bring, too. A section is a
// component with its parts as fields; the engine arranges them, and the section is as high as they need.
//
//   class PrestigeSection : public SheetSection {
//     void Describe(Fields& fields) override { fields("_title", _title); … }
//     bool Refresh(const CharacterSheetModel& sheet) override {
//       _title->SetText(…);
//       return sheet.IsCreatureOwned;        // false: there is nothing to show, and the section takes no room
//     }
//   };
//   const Setup GROWTH([](Engine::World& world) {
//     DefineSheetSection<PrestigeSection>(world, SheetPlace::Prestige);
//   });
#pragma once
#include <vector>

#include "creatures/sheet/model/character_sheet_model.h"
#include "engine/scene/template.h"

namespace Zal {

// From top to bottom. Several sections may share a place.
enum class SheetPlace : int32_t {
  Stats,
  GenericDna,
  Boosts,
  Abilities,
  Resistances,
  OmegaEnhancement,  // points and milestones
  Prestige,
  Skins,
  Fusion,
  About
};

class SheetSection : public Engine::Component {
 public:
  // Called when the sheet opens, and whenever the creature has changed: see SheetColumn::Refresh. Answers whether there
  // is anything to show. An inactive section is asked, too.
  virtual bool Refresh(const CharacterSheetModel& sheet) = 0;
};

// What folders have defined. The sheet makes them anew each time it opens.
struct SheetSections {
  struct Definition {
    SheetPlace Place;
    SheetSection& (*Make)(Engine::SceneObject& column);
  };
  std::vector<Definition> All;
};

template <class T>
void DefineSheetSection(Engine::World& world, SheetPlace place) {
  world.Get<SheetSections>().All.push_back({place, [](Engine::SceneObject& column) -> SheetSection& {
                                              return Engine::Instantiate(Engine::Template<T>(), &column);
                                            }});
}

}  // namespace Zal
