#include "creatures/cards/base_icon_controller.h"

#include "creatures/cards/icon_states.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

void BaseIconController::Describe(Engine::Fields& fields) {
  fields("_card", _card, Engine::OnSameObject{});
  fields("_states", _states, Engine::LeftEmpty{});
}

void BaseIconController::Initialize(const Species& staticData, const Bag& parameters) {
  _parameters = parameters ? parameters : Engine::New<Parameters>();
  StaticData = staticData;
  _isNew = true;
}

void BaseIconController::Initialize(const Engine::Ptr<Creature>& creature, const Bag& parameters) {
  Initialize(creature->Data, parameters);
}

Engine::Ref<IconStateBase> BaseIconController::GetNextState() const {
  for (const Engine::Ref<IconStateBase>& state : _states) {
    if (StaticData && state->isValid(*StaticData, *_parameters)) return state;
  }
  return nullptr;
}

void BaseIconController::UpdateIconState() {
  const Engine::Ref<IconStateBase> next = GetNextState();
  if (!next) return;
  const bool isOther = next != _currentState;
  if (isOther && _currentState) _currentState->Exit();
  _currentState = next;
  if (std::exchange(_isNew, false) || isOther) {
    next->Enter(StaticData, _parameters);
  } else {
    next->Refresh();
  }
  IconStateChanged.Raise(_currentState);
}

void BaseIconController::SetCallback(const std::function<void()>& action) {
  for (const Engine::Ref<IconStateBase>& state : _states) state->Callback = action;
}

void BaseIconController::TempUpdateExpBar(int64_t dna) {
  if (auto* const owned = dynamic_cast<OwnedIconState*>(_currentState.Get())) owned->TempUpdateExpBar(dna);
}

}  // namespace Zal
