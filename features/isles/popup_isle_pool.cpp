#include "features/isles/popup_isle_pool.h"

#include <algorithm>

#include "core/util/localize.h"
#include "creatures/cards/dino_card_health_state.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_revival.h"
#include "features/live_events/live_events.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float FOOT = 170;

void Toast(const char* text) { ToasterNotificationCenter::Instance().Post(text); }

}  // namespace

void PopupIslePool::Open(const std::string& node) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(NODE, node);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupIslePool::Describe(Fields& fields) {
  PopupFighters::Describe(fields);
  fields("_reviveButton", _reviveButton);
}

void PopupIslePool::ArrangeTemplate() {
  Arrange(PopupTag::IsleOfTrials, FOOT);
  PlacePart(*_reviveButton, {270, 30, 540, 110});
}

void PopupIslePool::SetPopupParameters(const Parameters& parameters) {
  _node = parameters.getParam(NODE);
  const Isle isle = IsleOfTrialManager::Instance().Current();
  const auto pool = DataLink<IsleNodeData>(_node).GetNoWarning().As<ReviveIsleNodeData>();
  if (!isle.IsThere() || !pool) return ClosePopup();
  _fallen = isle.GetFallen();
  _count = static_cast<size_t>(std::max(pool->ReviveCount, 0));
  ShowHead(Localize(pool->NodeTitleLoc), Localize("IDS_ISLE_POOL_DESC", {pool->ReviveCount}),
           LiveEvents<IsleOfTrialsEvent>::Current());
  _banner->ShowStandIn("heart");
  _listeners.Add(_reviveButton->Clicked, this, &PopupIslePool::OnReviveButtonPressed);
  Show();
}

void PopupIslePool::Show() {
  ShowFighters(Localize("IDS_ISLE_FALLEN"), _fallen);
  SetLabel(*_reviveButton, Localize("IDS_ISLE_POOL_REVIVE", {_chosen.size(), _count}));
  _reviveButton->SetInteractable(!_chosen.empty());
}

bool PopupIslePool::IsChosen(const Creature& creature) const {
  return Engine::Contains(_chosen, creature.CreatureDataId,
                          [](const auto& chosen) { return chosen->CreatureDataId; });
}

// A heart for those whom he has chosen.
void PopupIslePool::MarkCard(CreaturePickerCard& card) const {
  PopupFighters::MarkCard(card);
  const auto& creature = card.GetCreature();
  if (creature)
    DinoCardHealthState::PutOn(card.Owner()).Show(*creature, *creature->CreatureHpState, IsChosen(*creature));
}

void PopupIslePool::OnRosterCardClicked(const Ptr<Creature>& creature) {
  if (RunningGame::Current().IsInSanctuary(creature->CreatureDataId))
    return Toast("IDS_CREATURE_IN_SANCTUARY");
  if (IsChosen(*creature)) {
    std::erase_if(_chosen, [&](const auto& one) { return one->CreatureDataId == creature->CreatureDataId; });
  } else if (_chosen.size() >= _count) {
    return Toast("IDS_ISLE_POOL_FULL");
  } else {
    _chosen.push_back(creature);
  }
  Show();
}

void PopupIslePool::OnReviveButtonPressed() {
  if (_chosen.size() >= _count) return Revive();
  PopupConfirmation::Ask({.Title = Localize("IDS_CONDITIONAL_OFFER_CONFIRM_TITLE"),
                          .Message = Localize("IDS_ISLE_POOL_ONCE", {_count}),
                          .Confirm = {this, [this] { Revive(); }},
                          .ConfirmText = Localize("IDS_REVIVE"),
                          .DenyText = Localize("IDS_BACK"),
                          .Tag = PopupTag::IsleOfTrials});
}

void PopupIslePool::Revive() {
  IsleRevival::OfferAtPool(IsleOfTrialManager::Instance().Current(), _node, _chosen,
                           [self = Ref<PopupIslePool>(*this)] {
                             if (self) self->ClosePopup();
                           });
}

}  // namespace Zal
