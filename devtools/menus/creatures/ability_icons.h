// The part of a menu that shows how the abilities of a species look: with the icon that was drawn for each of them, and
// the one that is composed of what it does. Both can be saved as pictures.
#pragma once
#include "creatures/abilities/ability_icon_controller.h"
#include "data/records/creatures/creature_static_data.h"
#include "devtools/framework/debug_menu.h"

namespace Zal {

class AbilityIcons {
 public:
  void List(DebugMenu& menu, const Ptr<CreatureStaticData>& species);

  // What shows one ability.
  struct View {
    Engine::Ref<AbilityIconController> Drawn, Composed;
    void Show(const AbilityModel& ability) const;
  };

 private:
  void LookUp(const Ptr<CreatureStaticData>& species);
  void Save(const std::vector<Ptr<AbilityModel>>& abilities) const;

  Ptr<CreatureStaticData> _species;
  std::vector<Ptr<AbilityModel>> _abilities;  // active ones first
  size_t _chosen = 0;
  View _view;
};

}  // namespace Zal
