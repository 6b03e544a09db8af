// A place into which the player puts one of his creatures. Until then it says what it waits for.
//
//   slot.ShowEmpty(CreatureSlot::PLUS);
//   slot.ShowCreature(creature, _picker->Sorting(), _picker->IsFilteringByClass());
//   slot.OnTapped = [this, place] { Select(place); };
#pragma once
#include "creatures/picker/creature_picker.h"
#include "ui/widgets/images/dashed_frame.h"

namespace Zal {

class CreatureSlot : public Engine::Component {
 public:
  static constexpr const char* PLUS = "<size=110><sprite=add></size>";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void ShowCreature(const Engine::Ptr<Creature>& creature, RosterSortingType sorting, bool showsClass);
  // Somebody else's. Unless somebody wants to hear of taps, they show its stats and abilities.
  void ShowTheirCreature(const Engine::Ptr<Creature>& creature);
  void ShowEmpty(const std::string& text);
  // On the plate below the portrait, in place of the creature's name.
  void SetLine(const std::string& text);
  // What the player picks next goes here.
  void SetSelected(bool isSelected);
  bool IsSelected() const { return _isSelected; }
  CreatureCard& Card() const { return _card->Card(); }
  const Engine::Ptr<Creature>& GetCreature() const { return _card->GetCreature(); }

  // The second one is for a button that takes the creature out: set it before the creature is shown.
  std::function<void()> OnTapped, OnRemoved;

 private:
  void OnEnabled() override;
  void Tap() {
    if (OnTapped) OnTapped();
  }
  void ShowSelection();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Text> _text;
  Engine::Ref<CreaturePickerCard> _card;
  Engine::Ref<Engine::Button> _removeButton;
  bool _isSelected = false;
  Engine::Ref<DashedFrame> _rim;  // of an empty place
};

}  // namespace Zal
