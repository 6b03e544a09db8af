#include "features/sanctuaries/widgets/sanctuary_creature_card.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/interface/layout_element.h"
#include "session/time/network_timer.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void SanctuaryCreatureCard::Describe(Engine::Fields& fields) {
  fields("_card", _card);
  fields("_levelRequiredText", _levelRequiredText);
  fields("_timerIcon", _timerIcon);
}

void SanctuaryCreatureCard::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlacePart(*_card, {0, 0, CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlacePart(*_levelRequiredText, {0, 110, CreatureCard::WIDTH, 70});
  PlacePart(*_timerIcon, {CreatureCard::WIDTH - 66, CreatureCard::HEIGHT - 66, 56, 56});
  StyleLabel(*_levelRequiredText, 40, Engine::TextAlignment::Centre);
  StyleLabel(*_timerIcon, 44, Engine::TextAlignment::Centre);
  _levelRequiredText->SetText("");
  _timerIcon->SetText("<sprite=clock>");
  _timerIcon->Owner().SetActive(false);
}

void SanctuaryCreatureCard::Show(const Engine::Ptr<SanctuaryDinoObject>& dino) {
  const Engine::Ptr<CreatureStaticData> species = dino ? dino->Species() : nullptr;
  _card->Owner().SetActive(bool(species));
  _timerIcon->Owner().SetActive(false);
  _levelRequiredText->SetText("");
  _isHighEnoughLevelToPlace = true;
  if (!species) return;
  if (const auto habits = species->SanctuaryCreatureData.GetNoWarning()) {
    _isHighEnoughLevelToPlace = habits->IsPlayerLevelHighEnoughToInteract();
    if (!_isHighEnoughLevelToPlace)
      _levelRequiredText->SetText("<sprite=lock> " + std::to_string(habits->LevelInteraction));
  }
  _card->ShowSpecies(*species, CardLook::Owned, species->GetCreatureSkinIcon(dino->SkinId));
  _card->ShowLine(CreatureCard::Line::Level);
  _card->LevelText->SetText(std::to_string(dino->CreatureLevel));
  _card->Glow->Owner().SetActive(dino->IsOwnedByMe());
  _card->Restriction->Owner().SetActive(!_isHighEnoughLevelToPlace);
  _remaingDinoTime = float(dino->GetReleaseTime() - NetworkTimer::GetServerTime() / 1000);
  UpdateTime(0);
}

bool SanctuaryCreatureCard::UpdateTime(float seconds) {
  _remaingDinoTime -= seconds;
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  _timerIcon->Owner().SetActive(settings && _remaingDinoTime <= float(settings->ReamingSecondToDisplayTimer));
  return _remaingDinoTime > 0;
}

}  // namespace Zal
