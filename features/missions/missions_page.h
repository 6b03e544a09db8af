// All missions that the player has, and a way to collect all that is ready. They come up to date by themselves.
#pragma once
#include "features/missions/mission_section.h"

namespace Zal {

class MissionsPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // There when something waits. A popup moves it to where it is always in sight.
  Engine::Ref<Engine::Button> CollectAllButton;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Refresh();
  Engine::Routine CollectAll();

  Engine::Ref<Engine::SceneObject> _sections;
  Rows<MissionSection> _rows{_sections};
};

}  // namespace Zal
