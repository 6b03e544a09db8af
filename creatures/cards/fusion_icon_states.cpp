#include "creatures/cards/fusion_icon_states.h"

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/creature_upgrade_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Engine::Ptr;
using Line = CreatureCard::Line;

// --- Too weak

bool LvlLockedIconState::isValid(const CreatureStaticData& data, const Parameters& additional) const {
  const auto recipe = additional.getParam<Ptr<Recipe>>(RECIPE);
  const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(data);
  return recipe && creature && !recipe->IsLevelHighEnoughForFusion(creature->Level);
}

void LvlLockedIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  IconStateBase::Enter(data, additional);
  const int32_t level = additional->getParam<Ptr<Recipe>>(RECIPE)->GetRequiredLevelForFusion();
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
  const auto recipe = additional.getParam<Ptr<Recipe>>(RECIPE);
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(data);
  return recipe && creature && recipe->IsLevelHighEnoughForFusion(creature->Level);
}

void CreateReadyIconState::OnEnabled() {
  _listeners.Add(EventDelegate::MaxFusionTimesChangedEvent, [this](int64_t times) {
    _fusionMultiplier = times;
    if (_recipe && OwnedCreature()) Refresh();
  });
}

void CreateReadyIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  IconStateBase::Enter(data, additional);
  _recipe = additional->getParam<Ptr<Recipe>>(RECIPE);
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
  const int64_t most = _data->DnaResource()->GetVisualMax();
  const std::string amount =
      creature->Dna > most ? std::to_string(most) + "+" : std::to_string(creature->Dna);
  _card->ExpBar->Refresh(*creature);
  _card->ExpBar->ResetAnimation();
  DnaSlider& bar = _card->ExpBar->Slider();
  bar.SetDnaRatio(Orvex::Format("{0}/{1}", amount, needed));
  bar.SetDnaSliderValue(needed > 0 ? float(creature->Dna) / float(needed) : 1);
  const bool isReady = creature->Dna >= needed;
  if (isReady) bar.SetFillerColor(IconExpBar::READY_BAR);
  _card->Glow->Owner().SetActive(isReady);
}

void CreateReadyIconState::Exit() {
  _card->ShowLine(Line::None);
  _card->Glow->Owner().SetActive(false);
  ClearButton();
}

}  // namespace Zal
