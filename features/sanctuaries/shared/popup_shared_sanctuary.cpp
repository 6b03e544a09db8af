#include "features/sanctuaries/shared/popup_shared_sanctuary.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/shared/shared_sanctuary_save_content.h"
#include "session/time/network_timer.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/scroll_rect_snap.h"

namespace Zal {

namespace {

constexpr size_t CARDS = 6;
constexpr float CARD_SIZE = 0.55f, CARD_ROW = CARD_SIZE * CreatureCard::HEIGHT + 10;

}  // namespace

void SanctuaryListCellController::Describe(Fields& fields) {
  fields("_levelIcon", _levelIcon);
  fields("_sharerName", _sharerName);
  fields("_creatureCounter", _creatureCounter);
  fields("_expiresTimer", _expiresTimer);
  fields("_goToSanctuaryButton", _goToSanctuaryButton);
  fields("_cards", _cards, Engine::Count{CARDS});
}

void SanctuaryListCellController::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({860, CARD_ROW + 250});
  PlacePart(*_sharerName, {20, CARD_ROW + 184, 820, 56});
  PlacePart(*_levelIcon, {20, CARD_ROW + 95, 430, 84});
  PlacePart(*_creatureCounter, {20, CARD_ROW + 20, 200, 60});
  PlacePart(*_expiresTimer, {240, CARD_ROW + 20, 300, 60});
  PlacePart(*_goToSanctuaryButton, {580, CARD_ROW + 40, 260, 110});
  for (size_t i = 0; i < CARDS; i++) {
    constexpr float STEP = 140;
    PlacePart(*_cards[i], {20 + float(i) * STEP, 10, CreatureCard::WIDTH, CreatureCard::HEIGHT});
    _cards[i]->Owner().LocalScale = {CARD_SIZE, CARD_SIZE, 1};
  }
}

void SanctuaryListCellController::OnEnabled() {
  SetLabel(*_goToSanctuaryButton, Localize("IDS_SANCTUARY_ENTER"));
  _listeners.Add(_goToSanctuaryButton->Clicked, this, &SanctuaryListCellController::GoToSanctuary);
  _listeners.Add(_expiresTimer->Callback, [this] { Owner().SetActive(false); });
}

void SanctuaryListCellController::SetCell(const Ptr<SharedSanctuaryData>& data) {
  _sanctuaryObject = data->Sanctuary;
  _levelIcon->InitSanctuaryLevel(_sanctuaryObject->SanctuaryPoints, true, false);
  _creatureCounter->SetText(
      std::to_string(_sanctuaryObject->GetDinoList().size()) + "/" +
      std::to_string(SanctuaryManager::GetSanctuaryUnlockedSlotsCount(_sanctuaryObject)));
  const auto dinos = SanctuaryManager::SortTopDinosByBookmark(_sanctuaryObject->GetDinoList());
  for (size_t i = 0; i < CARDS; i++) {
    _cards[i]->Owner().SetActive(i < dinos.size());
    if (i < dinos.size()) _cards[i]->Show(dinos[i]);
  }
  _expiresTimer->NetTimer.SetEndTimestamp(data->TimestampEnd);
  _expiresTimer->StartTimer();
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  _timestampRedTimer = data->TimestampEnd - (settings ? settings->CloseToExpireTimer * 1000 : 0);
  ShowSharer(data->AccountId).Forget();
}

void SanctuaryListCellController::OnFrame() {
  const bool isRed = _sanctuaryObject && _timestampRedTimer < NetworkTimer::GetServerTime();
  _expiresTimer->Text->Colour = isRed ? Engine::Hex(0xFF7A6B) : Engine::Colour();
}

Engine::Task<> SanctuaryListCellController::ShowSharer(int64_t account) {
  _sharerName->SetText("");
  const Ref<SanctuaryListCellController> self(*this);
  const Ptr<SanctuaryObject> shown = _sanctuaryObject;
  const std::string name = co_await GamerIdProvider::Instance().GetPseudo(account);
  if (!self || self->_sanctuaryObject != shown || name.empty()) co_return;
  self->_sharerName->SetText(Orvex::Replace(Localize("IDS_SANCTUARY_SHAREPANEL_SHARER_DESC"), "${gamerid}",
                                            "<size=105%><color=#FFD15A>" + name + "</color></size>"));
}

void SanctuaryListCellController::GoToSanctuary() {
  if (!_sanctuaryObject || !SanctuaryManager::CheckIfSantuariesUnlocked(true)) return;
  const Ptr<SanctuaryObject> sanctuary = _sanctuaryObject;
  PopupManager::Instance().Close(PopupSharedSanctuary::POPUP_ID);
  SanctuaryManager::Instance().EnterSanctuary(sanctuary, SanctuaryAccessType::Guild);
}

void PopupSharedSanctuary::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_panelCell", _panelCell);
  fields("_sanctuaryEmpty", _sanctuaryEmpty);
  fields("_closeButton", _closeButton);
}

void PopupSharedSanctuary::ArrangeTemplate() { _panelCell->Add<Engine::VerticalLayoutGroup>().Spacing = 16; }

// Who opens the list has seen what is in it.
void PopupSharedSanctuary::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_SANCTUARY_NAME"));
  _sanctuaryEmpty->SetText(Localize("IDS_SANCTUARY_NOTHING_SHARED"));
  _listeners.Add(EventDelegate::SharedSanctuaryUpdateDisplayEvent, this, &PopupSharedSanctuary::Show);
  Show(SharedSanctuaryManager::Instance().SharedSanctuariesData());
  SharedSanctuarySaveContent::SetSeenSanctuaries();
  CallToActionHelper::ClearCategory(CallToActionId::SharedSanctuary);
}

void PopupSharedSanctuary::SetPopupParameters(const Parameters& parameters) {
  if (parameters.getParam(SCROLL_TO_PREVIOUS_SANCTUARY)) Start(ScrollToPrevious());
}

Engine::Routine PopupSharedSanctuary::ScrollToPrevious() {
  co_await Engine::NextFrame();  // the list has its layout then
  const Ptr<SanctuaryObject> previous = SanctuaryManager::Instance().SanctuaryInVisit;
  for (size_t i = 0; previous && i < _cells.Count(); i++) {
    if (_cells[i].Sanctuary()->PointId() != previous->PointId()) continue;
    const Ref<Engine::RectTransform> place = Engine::RectOf(_cells[i]);
    co_await GlideIntoView(place);
    co_return;
  }
}

void PopupSharedSanctuary::Show(const SharedSanctuaryManager::Shared& sanctuaries) {
  _cells.Show(sanctuaries, [](SanctuaryListCellController& cell, const auto& data) { cell.SetCell(data); });
  _sanctuaryEmpty->Owner().SetActive(sanctuaries.empty());
}

}  // namespace Zal
