// One line of a developers' menu. It can show every kind of entry, so that a page keeps its rows while they change.
#pragma once
#include <vector>

#include "devtools/framework/debug_menu.h"
#include "engine/interface/button.h"
#include "engine/interface/input_field.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"

namespace Zal {

class DebugRow : public Engine::Component {
 public:
  static constexpr float WIDTH = 830;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const DebugEntry& entry);
  const DebugEntry& Entry() const { return _entry; }
  // Asks the page for the list of a choice.
  std::function<void(const DebugEntry&)> OpenChoice;
  // Something was tapped, chosen or typed, and is done.
  std::function<void()> Acted;

  // For tests.
  Engine::Button& ActionButton(size_t place) const { return *_buttons.at(place); }
  Engine::Toggle& Switch() const { return *_switch; }
  Engine::InputField& Field() const { return *_field; }
  Engine::SceneObject& Room() const { return *_room; }

 private:
  void OnCreated() override;
  void Arrange();
  void PutButtons(float left, float above = 0);
  void PutNumber();
  void Fill();
  void FillRoom();
  void Press(size_t place);
  void Take(const std::string& typed);

  Engine::Ref<Engine::Text> _name, _value;
  Engine::Ref<Engine::InputField> _field;
  Engine::Ref<Engine::Toggle> _switch;
  std::vector<Engine::Ref<Engine::Button>> _buttons;
  std::vector<Engine::Ref<Engine::Text>> _cells;
  Engine::Ref<Engine::SceneObject> _room;
  DebugEntry _entry;
  bool _isArranged = false;
};

}  // namespace Zal
