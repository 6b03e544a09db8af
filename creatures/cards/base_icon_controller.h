// Shows a species on a card as the player has it. A subclass is the card of one kind of screen: it says which
// states the card can be in, and what taps do.
//
//   void ArrangeTemplate() override { UseStates<OwnedIconState, DiscoveredIconState, UndiscoveredIconState>(); }
#pragma once
#include "creatures/cards/icon_state_base.h"

namespace Zal {

class BaseIconController : public Engine::Component {
 public:
  using Species = Engine::Ptr<CreatureStaticData>;
  using Bag = Engine::Ptr<Parameters>;

  void Describe(Engine::Fields& fields) override;

  // The bag may be none; IconStateBase has its entries. Subclasses do more, and update the state.
  virtual void Initialize(const Species& staticData, const Bag& parameters);
  virtual void Initialize(const Engine::Ptr<Creature>& creature, const Bag& parameters);
  void Initialize(const Species& staticData) { Initialize(staticData, nullptr); }

  // Finds the state that applies now, and enters or refreshes it. Without one, the card stays as it is.
  virtual void UpdateIconState();
  // What a tap does, in all states that take taps.
  void SetCallback(const std::function<void()>& action);
  // Previews an amount of DNA on the card of an owned creature.
  void TempUpdateExpBar(int64_t dna);

  CreatureCard& Card() const { return *_card; }
  Engine::Ref<IconStateBase> CurrentState() const { return _currentState; }
  Engine::Event<const Engine::Ref<IconStateBase>&> IconStateChanged;

  Species StaticData;

 protected:
  // In this order. For the template.
  template <class... States>
  void UseStates() {
    (AddState(Owner().Add<States>()), ...);
  }
  virtual Engine::Ref<IconStateBase> GetNextState() const;

  Engine::Ref<CreatureCard> _card;
  Engine::Ref<IconStateBase> _currentState;
  Bag _parameters = Engine::New<Parameters>();

 private:
  void AddState(IconStateBase& state) {
    state.SetCard(*_card);
    _states.push_back(state);
  }

  std::vector<Engine::Ref<IconStateBase>> _states;
  bool _isNew = false;  // the state doesn't know the species or the bag yet
};

}  // namespace Zal
