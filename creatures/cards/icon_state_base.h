// A state of a creature's card: what it shows while it applies, and what a tap on it does. Its controller
// (base_icon_controller.h) chooses the state.
#pragma once
#include "core/params/parameters.h"
#include "creatures/cards/creature_card.h"

namespace Zal {

class IconStateBase : public Engine::Component {
 public:
  enum SortingPriority : int32_t { Level1 = 1, Level2, Level3, Level4, Level5, Count };

  // Entries of the controller's bag.
  static constexpr Key<std::string> SKIN = "skin";  // a skin's GUID; empty for the usual look
  static constexpr Key<Engine::Ptr<Recipe>> RECIPE = "Recipe";
  static constexpr Key<int64_t> LEVEL = "NotFetchedFromSave";  // of a creature that isn't the player's own

  void Describe(Engine::Fields& fields) override { fields("_card", _card, Engine::LeftEmpty{}); }
  void SetCard(CreatureCard& card) { _card = card; }

  virtual bool isValid(const CreatureStaticData& data, const Parameters& additional) const = 0;
  // Shows the species. Subclasses show more.
  virtual void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional);
  virtual void Refresh() = 0;
  virtual void Exit() = 0;
  virtual int32_t GetSortingPriority() const { return Count; }

  std::function<void()> Callback;
  void FireCallback() const {
    if (Callback) Callback();
  }
  const Engine::Ptr<CreatureStaticData>& Data() const { return _data; }

 protected:
  // How the species looks in this state.
  virtual CardLook Look() const { return CardLook::Owned; }
  // Makes the callback what a tap does, and nothing else.
  void BindButton();
  void ClearButton() { _card->Button->Clicked.Clear(); }
  // Takes off the card what its states have put there.
  void ClearCard();
  Engine::Ptr<Creature> OwnedCreature() const;

  Engine::Ref<CreatureCard> _card;
  Engine::Ptr<CreatureStaticData> _data;
};

}  // namespace Zal
