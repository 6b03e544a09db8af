#include "creatures/cards/fusion_icon_states.h"

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/creature_upgrade_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Engine::Ptr;
using Line = CreatureCard::Line;

// --- Too weak

bool LvlLockedIconState::isValid(const CreatureStaticData& data, const Parameters& additional) const {
  const auto recipe = additional.getParam(RECIPE);
  const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(data);
  return recipe && creature && !recipe->IsLevelHighEnoughForFusion(creature->Level);
}

void LvlLockedIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  IconStateBase::Enter(data, additional);
  const int32_t level = additional->getParam(RECIPE)->GetRequiredLevelForFusion();
  _card->ShowLine(Line::Level);
  _card->LevelText->SetText(Orvex::Format("LVL {0}", level));
  BindButton();
}

void LvlLockedIconState::Exit() {
  _card->ShowLine(Line::None);
  ClearButton();
}

// --- Ready

bool CreateReadyIconState::isValid(const CreatureStaticData& data, const Parameters& additional) const {
  const auto recipe = additional.getParam(RECIPE);
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(data);
  return recipe && creature && recipe->IsLevelHighEnoughForFusion(creature->Level);
}

void CreateReadyIconState::OnEnabled() {
  _fusionMultiplier = 1;  // it may have changed meanwhile
  _listeners.Add(EventDelegate::MaxFusionTimesChangedEvent, [this](int64_t times) {
    _fusionMultiplier = times;
    if (_recipe && OwnedCreature()) Refresh();
  });
}

void CreateReadyIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  IconStateBase::Enter(data, additional);
  _recipe = additional->getParam(RECIPE);
  Refresh();
}

void CreateReadyIconState::Refresh() {
  ShowFusionBar();
  BindButton();
}

void CreateReadyIconState::ShowFusionBar() {
  _card->ShowLine(Line::Exp);
  const Ptr<Creature> creature = OwnedCreature();
  if (!creature) {
    return LogWrapper::LogError("Could not find creature in the list of owned creature of the player");
  }
  const int64_t needed = _recipe->GetDnaCostToUseCreatureInFusion(*_data) * _fusionMultiplier;
  _card->ExpBar->Refresh(*creature);
  _card->ExpBar->ResetAnimation();
  _card->ExpBar->SetExpRatio(creature->Dna, needed);
  const bool isReady = creature->Dna >= needed;
  if (isReady) _card->ExpBar->Slider().SetFillerColor(IconExpBar::READY_BAR);
  _card->Glow->Owner().SetActive(isReady);
}

void CreateReadyIconState::Exit() {
  _card->ShowLine(Line::None);
  _card->Glow->Owner().SetActive(false);
  ClearButton();
}

}  // namespace Zal
