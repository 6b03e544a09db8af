#include "features/conversion/generic_dna_section.h"

#include "commands/framework/ask.h"
#include "commands/roster/generic_dna.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/sheet/actions/sheet_action.h"
#include "creatures/sheet/sheet_column.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/interface/label.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "events/game_state_events.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float TIME_TO_FILL_BAR = 2;

Ptr<GenericDNAResourceData> ResourceFor(const CharacterSheetModel& sheet) {
  return sheet.Rarity ? DataManager::Instance().GetGenericDnaResourceForRarity(*sheet.Rarity) : nullptr;
}

}  // namespace

void CharacterSheetGenericDnaConversion::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_stateText", _stateText);
  fields("_previewBar", _previewBar);
  fields("_cancelButton", _cancelButton);
  fields("_applyButton", _applyButton);
  fields("_confirmButton", _confirmButton);
}

// One row: what it is, how much of it, and what can be done.
void CharacterSheetGenericDnaConversion::ArrangeTemplate() {
  constexpr float HEIGHT = 168, TEXT_LEFT = -105, TEXT_WIDTH = 490;
  Owner().Add<Engine::LayoutElement>().Prefer({1040, HEIGHT});
  PutPart(_picture->Owner(), {-436, 0}, {124, 124});
  PutPart(_title->Owner(), {TEXT_LEFT, 38}, {TEXT_WIDTH, 50});
  PutPart(_stateText->Owner(), {TEXT_LEFT, -12}, {TEXT_WIDTH, 46});
  PutPart(_previewBar->Owner(), {TEXT_LEFT - 15, -54}, {TEXT_WIDTH - 30, 26});
  PutPart(_applyButton->Owner(), {340, 0}, {310, 112});
  PutPart(_cancelButton->Owner(), {250, 0}, {170, 112});
  PutPart(_confirmButton->Owner(), {420, 0}, {150, 112});
  _title->FontSize = 38;
  _stateText->FontSize = 34;
  _title->Alignment = _stateText->Alignment = Engine::TextAlignment::Left;
}

void CharacterSheetGenericDnaConversion::OnCreated() {
  _listeners.Add(_applyButton->Clicked, this, &CharacterSheetGenericDnaConversion::StartConversion);
  _listeners.Add(_cancelButton->Clicked, this, &CharacterSheetGenericDnaConversion::EndFlow);
  _listeners.Add(_confirmButton->Clicked, this, &CharacterSheetGenericDnaConversion::ConfirmConversion);
  _listeners.Add(EventDelegate::LeaveGenericDnaConversion, this,
                 &CharacterSheetGenericDnaConversion::EndFlow);
  _listeners.Add(EventDelegate::GenericDnaConversionDoneEvent,
                 [this](const auto&, int64_t spent) { OnGenericDnaConversionDone(spent); });
  _listeners.Add(EventDelegate::HideOrShowGenericDnaPanel, [this](bool isShown) {
    _isHidden = !isShown;
    SheetColumn::Instance().Refresh();
  });
}

void CharacterSheetGenericDnaConversion::OnDisabled() {
  if (_step != Step::Idle) EventDelegate::FireSetInConversionFlow(false);
  _step = Step::Idle;
  _bottomBar = {};
}

// --- What there is to convert

bool CharacterSheetGenericDnaConversion::IsGenericDnaFeatureAvailable() {
  return UnlockManager::Instance().IsUnlocked(Unlockable::GenericDna) &&
         !RunningGame::Current().IsSwitchedOff("generic_dna");
}

bool CharacterSheetGenericDnaConversion::Refresh(const CharacterSheetModel& sheet) {
  if (_step == Step::Converting) return true;
  const auto generic = ResourceFor(sheet);
  const bool isOffered = sheet.IsCreatureOwned && RunningGame::Current().IsTutorialComplete() && generic &&
                         IsGenericDnaFeatureAvailable() && !_isHidden;
  if (!isOffered) return false;
  _creature = sheet.FindCreature();
  _held = ResourceManager::Instance().GetCurrencyAmount(generic->TypeId);
  _toBeApplied = _creature->GetGenericDnaToConvert(_held);
  if (_toBeApplied < 1) return false;
  _title->SetText(Localize(generic->GetResourceLocalizeKeyName()));
  _picture->LoadResourcePreviewImage(*generic, IconStyle::NoBackground);
  SetLabel(*_applyButton, Localize("IDS_GENERIC_DNA_COUNT_CONFIRM", {TextOfNumber(_toBeApplied)}));
  SetLabel(*_confirmButton, Localize("IDS_OK"));
  SetLabel(*_cancelButton, Localize("IDS_CANCEL"));
  ShowStep(_step);
  return true;
}

void CharacterSheetGenericDnaConversion::ShowStep(Step step) {
  const bool wasIdle = _step == Step::Idle, isIdle = step == Step::Idle;
  _step = step;
  _applyButton->Owner().SetActive(isIdle);
  _cancelButton->Owner().SetActive(step == Step::Confirming);
  _confirmButton->Owner().SetActive(step == Step::Confirming);
  _previewBar->Owner().SetActive(!isIdle);
  _stateText->SetText(isIdle ? TextOfNumber(_held)
                             : Localize("IDS_GENERIC_DNA_APPLY", {TextOfNumber(_toBeApplied)}));
  const int64_t needed = _creature->IsMaxLevel() ? 0 : _creature->GetCurrentNextMaxDnaAmount();
  const auto reached = static_cast<float>(_creature->Dna + _toBeApplied);
  _previewBar->SetValueSilently(needed > 0 ? std::min(reached / static_cast<float>(needed), 1.0f) : 1);
  if (wasIdle != isIdle) EventDelegate::FireSetInConversionFlow(!isIdle);
}

// --- The conversion

void CharacterSheetGenericDnaConversion::ConfirmConversion() {
  ShowStep(Step::Converting);
  SheetAction::LockSheet();
  _bottomBar = InputBlock(BLOCKER_ID, {"BottomBar"});
  EventDelegate::FireActionButtonInteractionControl(false);
  ConvertGenericDNA_Request request;
  request.CreatureUID = _creature->CreatureDataId;
  Ask(std::move(request)).Forget();
}

// Without an answer, too: nothing was spent then.
void CharacterSheetGenericDnaConversion::OnGenericDnaConversionDone(int64_t spent) {
  if (_step != Step::Converting) return;
  if (spent < 1) return EndFlow();
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_GENERIC_DNA_USED", {TextOfNumber(spent), _title->GetText()}));
  Start(FillBar(spent));
}

Engine::Routine CharacterSheetGenericDnaConversion::FillBar(int64_t gained) {
  co_await Engine::NextFrame();  // the bar has shown the new amount at once
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(DnaBarParameters::START, static_cast<int32_t>(_creature->Dna - gained));
  parameters->addParam(DnaBarParameters::END, static_cast<int32_t>(_creature->Dna));
  parameters->addParam(DnaBarParameters::MAX, static_cast<int32_t>(_creature->GetCurrentNextMaxDnaAmount()));
  EventDelegate::OnStartLerpUp(parameters);
  co_await Engine::Seconds(TIME_TO_FILL_BAR);
  EventDelegate::FireGenericDnaConversionMidwayState();
  EndFlow();
}

void CharacterSheetGenericDnaConversion::EndFlow() {
  const bool wasConverting = _step == Step::Converting;
  ShowStep(Step::Idle);
  if (!wasConverting) return;
  _bottomBar = {};
  // The sheet takes input again.
  EventDelegate::FireGenericDnaConversionAnimDone();
  EventDelegate::FireReloadRosterEvent();
  SheetColumn::Instance().Refresh();
}

}  // namespace Zal
