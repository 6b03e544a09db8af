// A list from which the player picks one of his creatures. He can sort and filter it; it keeps only the cards in view.
//
//   fields("_picker", _picker);                                       // a Ref<CreaturePicker>
//
//   _picker->MakeSections(2);                                         // in ArrangeTemplate
//   _picker->SetMenus(*_sortingMenu, *_filterMenu);                   // which lie over the whole screen
//
//   _listeners.Add(_picker->Picked, this, &DonationScreen::Choose);
//   _picker->Show({{.Title = title, .Creatures = recent, .KeepsOrder = true}, {.Creatures = others}});
#pragma once
#include <set>

#include "creatures/cards/creature_card.h"
#include "creatures/cards/order_buttons.h"
#include "ui/widgets/virtual_canvas_view.h"

namespace Zal {

// The creature with its level, and its name or the stat by which the list is sorted.
class CreaturePickerCard : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Engine::Ptr<Creature>& creature, RosterSortingType sorting, bool showsClass);
  // A card without a creature has no portrait.
  void Clear();
  // Darkens the card, and says across it in a word or two why its creature can't be chosen.
  void Forbid(const std::string& why);
  // Says above its name, in a word, what the player could do with it first.
  void Offer(const std::string& what);
  CreatureCard& Card() const { return *_card; }
  const Engine::Ptr<Creature>& GetCreature() const { return _creature; }
  // A press that is held shows what is known of the creature.
  std::function<void()> OnTapped;

 private:
  void ShowTimeActive(bool isShown);

  Engine::Ref<CreatureCard> _card;
  Engine::Ref<Engine::Text> _levelText, _note;
  Engine::Ref<Engine::GradientImage> _offerGround;
  Engine::Ref<Engine::Text> _offer;
  Engine::Ptr<Creature> _creature;
};

class CreaturePicker : public Engine::Component {
 public:
  using Creatures = std::vector<Engine::Ptr<Creature>>;
  struct Section {
    std::string Title;
    Zal::CreaturePicker::Creatures Creatures;
    bool KeepsOrder = false;  // whatever the player sorts and filters by
    // Those with a lower rank come first, in any order; none for all alike.
    std::function<int32_t(const Creature&)> Rank;
    bool Folds = false;  // with a tap on its title
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void MakeSections(int32_t count) { _list->MakeRoots(count); }
  void SetMenus(PopupSortingRosterController& sorting, FilterMenu& filters) {
    _order->SetMenus(sorting, filters);
  }

  // As many sections as were made.
  void Show(std::vector<Section> sections);
  Engine::Event<const Engine::Ptr<Creature>&> Picked;
  // A card has come into view: whoever knows more of its creature marks it.
  std::function<void(CreaturePickerCard& card)> OnCardShown;
  // Has a golden rim among the others; none for nobody.
  void MarkChosen(const Engine::Ptr<Creature>& creature);
  // The card of a species; none while it is out of view.
  Engine::Ref<CreaturePickerCard> FindCard(const std::string& species) const;

  RosterSortingType Sorting() const { return _sorting; }
  void SortBy(RosterSortingType sorting) {
    if (std::exchange(_sorting, sorting) != sorting) Refresh();
  }
  bool IsFilteringByClass() const { return _order->Filters().IsFilteringByClass(); }
  // How the cards are shown has changed.
  Engine::Event<> LookChanged;

 private:
  void OnEnabled() override;
  void Refresh();
  void ShowTitle(int32_t place, const Section& section, bool isEmpty);
  void ToggleSection(int32_t place);
  void ShowCard(int32_t section, int32_t index, VirtualElementView& element);

  Engine::Ref<OrderButtons> _order;
  Engine::Ref<VirtualCanvasView> _list;
  std::set<std::string> _folded;  // the titles of sections that the player has folded
  Engine::Ref<Engine::Text> _message;

  std::vector<Section> _sections;
  std::vector<Creatures> _shown;  // of each section, what passes, in its order
  RosterSortingType _sorting = RosterSortingType::Default;
  std::string _chosen;  // the species of it, or empty
};

}  // namespace Zal
