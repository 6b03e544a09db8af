#include "features/sanctuaries/interface/enclosure_card_controller.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "engine/scene/world.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/widgets/sanctuary_tool_tip_creature_controller.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void EnclosureCardController::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_trigger", _trigger, Engine::OnSameObject{});
  fields("_text", _text);
  fields("_card", _card);
}

void EnclosureCardController::ArrangeTemplate() {
  PlacePart(*_text, {12, 12, CreatureCard::WIDTH - 24, CreatureCard::HEIGHT - 24});
  PlacePart(*_card, {0, 0, CreatureCard::WIDTH, CreatureCard::HEIGHT});
  StyleLabel(*_text, 84, Engine::TextAlignment::Centre);
  MakeSurface(*_plate, Engine::Hex(0x33475F, 0.85f));
  _plate->IsRaycastTarget = true;
}

void EnclosureCardController::OnEnabled() {
  _listeners.Add(_trigger->Tapped, this, &EnclosureCardController::OnTapped);
  _listeners.Add(_trigger->Held, this, &EnclosureCardController::ShowToolTip);
  _card->Card().TapAndHold->Setup([this] { OnTapped(); }, [this] { ShowToolTip(); });
}

void EnclosureCardController::Init(int32_t enclosureIndex, const Engine::Ptr<SanctuaryDinoObject>& dino,
                                   int32_t slotIndex, bool isNewDino) {
  _slotIndex = slotIndex;
  _sanctuaryDino = dino;
  _isUnlocked = SanctuaryManager::IsEnclosureSlotUnlocked(SanctuaryManager::Instance().SanctuaryInVisit,
                                                          enclosureIndex, slotIndex);
  _card->Show(dino);
  _card->Owner().SetActive(bool(dino));
  if (isNewDino) Start(PopIn(_card->Owner()));
  const int32_t level = SanctuaryManager::GetSlotUnlockLevel(enclosureIndex, slotIndex);
  _text->FontSize = _isUnlocked ? 110 : 52;
  _text->SetText(dino ? "" : _isUnlocked ? "+" : "<sprite=lock> " + std::to_string(level));
}

// A creature whose time is over leaves its place free.
void EnclosureCardController::OnFrame() {
  if (!_sanctuaryDino || _card->UpdateTime(GetWorld().Clock.Delta())) return;
  _sanctuaryDino = nullptr;
  EventDelegate::FireRefreshEnclosureUIEvent();
}

void EnclosureCardController::OnTapped() {
  if (!_sanctuaryDino) return OnAddTapped();
  if (_card->IsHighEnoughLevelToPlace())
    return EventDelegate::FireSanctuaryDinoCardClicked(_sanctuaryDino->Species(), _slotIndex);
  ToasterNotificationCenter::Instance().Post("IDS_CANT_CARE_SANCTUARY_PLAYER_LEVEL");
}

void EnclosureCardController::OnAddTapped() const {
  if (!_isUnlocked) return;
  const auto levels = DataManager::Instance().Data.SanctuaryLevel.Get();
  const int64_t allowed = levels ? levels->GetAllowedCreatureCountByPlayerLevel() : 0;
  if (SanctuaryManager::GetPlayerCreaturesInSanctuaryCount() < allowed)
    return EventDelegate::FireSanctuaryDinoCardClicked(nullptr, _slotIndex);
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_TOOLTIP_MAX_CREATURE_SANCTUARY", {allowed}));
}

void EnclosureCardController::ShowToolTip() {
  if (_sanctuaryDino) SanctuaryToolTipCreatureController::Show(_sanctuaryDino->Species());
}

}  // namespace Zal
