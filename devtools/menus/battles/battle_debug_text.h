// What developers read over the creatures of a battle, and beside its points. The menu of battles turns it on and off.
#pragma once
#include <functional>
#include <map>

#include "engine/interface/text.h"
#include "engine/scene/world.h"

namespace Zal {

// Each battle begins anew with them.
struct BattleDebugValues {
  bool UnitStateDebugTextVisibility = false;
  bool SpeedFactorTextVisibility = false;
  bool ExtraDebugTextVisibility = false;   // ids, health and points
  std::map<int64_t, std::string> Players;  // what the server has said of each last

  static BattleDebugValues& Current() { return Engine::World::Current().Get<BattleDebugValues>(); }
};

// A label that says in every frame what there is to say.
class DebugText : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_label", _label); }
  void ArrangeTemplate() override;

  std::function<std::string()> Say;
  const std::string& GetText() const { return _label->GetText(); }

 private:
  void OnFrame() override { _label->SetText(Say()); }

  Engine::Ref<Engine::Text> _label;
};

// Brings the labels to every battle. There once, and in every scene.
class BattleDebugText : public Engine::Component {
 private:
  void OnEnabled() override;
};

}  // namespace Zal
