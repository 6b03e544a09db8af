#include "features/returning/popup_welcome_back.h"

#include <algorithm>
#include <ranges>

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/returning/returner_pass_messages.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/resource_cost.h"
#include "engine/interface/scroll_view.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/live_events/live_events.h"
#include "features/returning/welcome_back.h"
#include "session/player/player_save.h"
#include "store/screens/store_item_offer.h"
#include "ui/popups/generic/popup_action_cost_with_back.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

namespace {

Ptr<ResourceCost> PriceOfStep() {
  const auto rules = GetConfiguration<ReturnerPassConfig>();
  return rules ? rules->StepCost : nullptr;
}

int64_t EndOf(const WBReturnerPass& pass) {
  return Orvex::DateTime{pass.PassExpiryTimestamp}.ToUnixMilliseconds();
}

}  // namespace

void PopupWelcomeBack::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupWelcomeBack::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_passTab", _passTab);
  fields("_offersTab", _offersTab);
  fields("_calendarTab", _calendarTab);
  fields("_passBadge", _passBadge);
  fields("_offersBadge", _offersBadge);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_timerText", _timerText);
  fields("_progress", _progress);
  fields("_tracks", _tracks);
  fields("_steps", _steps);
  fields("_offers", _offers);
  fields("_calendar", _calendar);
  fields("_unlockButton", _unlockButton);
  fields("_premiumButton", _premiumButton);
  fields("_upButton", _upButton);
  fields("_downButton", _downButton);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
}

void PopupWelcomeBack::ArrangeTemplate() {
  _tracks->Owner().SetParent(_steps.Get(), Engine::KeepPlace::Local);
  PutAmongSteps(*_unlockButton, *_steps);
  _tabs->AddTab(WelcomeBackTabId::ReturnerPass, *_passTab, _steps);
  _tabs->AddTab(WelcomeBackTabId::ExclusiveOffers, *_offersTab, _offers->Owner());
  _tabs->AddTab(WelcomeBackTabId::CheckIn, *_calendarTab, _calendar->Owner());
  _passBadge->PutOn(*_passTab, {CallToActionId::WelcomeBackReturnerPass});
  _offersBadge->PutOn(*_offersTab, {CallToActionId::WelcomeBackFreeItemToCollect});
}

void PopupWelcomeBack::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(std::string(POPUP_ID));
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_RETURNER_TITLE"));
  _listeners.Add(_infoButton->Clicked, [this] {
    Tooltip::Show(*_infoButton, Localize("IDS_STORE_RETURNER_PASS"), Localize("IDS_RETURNER_PASS_HOW"));
  });
  for (const auto& button : {_upButton, _downButton}) {
    _listeners.Add(button->Clicked, [this, button] {
      if (const auto step = _shortcuts.StepAt(*button))
        Start(GlideIntoView(Engine::RectOf(_rows[size_t(*step)])));
    });
  }
  _shortcuts.Hide();
  _shortcuts.TreasureOf = [](int32_t step) {
    const WBReturnerPass* const pass = WelcomeBackManager::Pass();
    return pass ? ReturnerPassRow::TreasureOf(*pass, step) : nullptr;
  };
  _listeners.Add(_unlockButton->Button->Clicked, this, &PopupWelcomeBack::OfferStep);
  _listeners.Add(_premiumButton->Button->Clicked, this, &PopupWelcomeBack::BuyPass);
  _listeners.Add(_timerText->Callback, this, &PopupWelcomeBack::Refresh);
  _listeners.Add(EventDelegate::ReturnerPassUpdatedEvent, [this](const auto&) { Refresh(); });
  _listeners.Add(EventDelegate::OnStoreRebuilt, this, &PopupWelcomeBack::Refresh);
  _listeners.Add(EventDelegate::LoginCalendarSaveUpdated, this, &PopupWelcomeBack::Refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, [this] {
    if (!SeesReward()) GoToNextReward();
  });
  LiveEvents<WelcomeBackOfferEvent>::Follow(_listeners, [this] { Refresh(); });
  _listeners.Add(_tabs->Selected, [this](WelcomeBackTabId) {
    Refresh();
    if (const auto view = _steps->GetAbove<Engine::ScrollView>()) view->SetVerticalPosition(1);
  });
  Refresh();
}

void PopupWelcomeBack::OnDisabled() { EventDelegate::OnShowBottomHud(std::string(POPUP_ID)); }

// While he looks at it.
void PopupWelcomeBack::TellWhatIsOver() const {
  using enum WelcomeBackTabId;
  const WelcomeBackTabId tab = _tabs->Current();
  if ((tab == ReturnerPass && !WelcomeBackManager::Pass()) ||
      (tab == ExclusiveOffers && WelcomeBackManager::Offers().empty()))
    EventDelegate::FireWBFeatureTimeExpiredEvent(tab);
}

void PopupWelcomeBack::Refresh() {
  TellWhatIsOver();
  if (!WelcomeBackManager::IsThere()) return ClosePopup();
  ShowTabs();
  const bool isPass = _tabs->Current() == WelcomeBackTabId::ReturnerPass;
  for (Engine::Component* const part : std::initializer_list<Engine::Component*>{
           _timerText.Get(), _progress.Get(), _premiumButton.Get(), _infoButton.Get()})
    part->Owner().SetActive(isPass);
  if (const WBReturnerPass* const pass = WelcomeBackManager::Pass(); isPass && pass) ShowPass(*pass);
  if (_tabs->Current() == WelcomeBackTabId::ExclusiveOffers) ShowOffers();
  if (_tabs->Current() == WelcomeBackTabId::CheckIn) _calendar->Show(WelcomeBackManager::Calendar());
}

void PopupWelcomeBack::ShowTabs() {
  struct Page {
    WelcomeBackTabId Id;
    Engine::Toggle& Tab;
    const char* TextKey;
    bool IsThere;
  };
  using enum WelcomeBackTabId;
  const Page pages[] = {
      {ReturnerPass, *_passTab, "IDS_RETURNER_PASS_TAB", WelcomeBackManager::Pass() != nullptr},
      {ExclusiveOffers, *_offersTab, "IDS_RETURNER_OFFERS_TAB", !WelcomeBackManager::Offers().empty()},
      {CheckIn, *_calendarTab, "IDS_RETURNER_CALENDAR_TAB", bool(WelcomeBackManager::Calendar())}};
  const bool hasChoice = std::ranges::count(pages, true, &Page::IsThere) > 1;
  for (const Page& page : pages) {
    page.Tab.Owner().SetActive(page.IsThere && hasChoice);
    SetLabel(page.Tab, Localize(page.TextKey));
  }
  // One whose time is over makes way for another.
  const Page* const shown = std::ranges::find(pages, _tabs->Current(), &Page::Id);
  if (shown == std::end(pages) || !shown->IsThere)
    _tabs->Select(std::ranges::find(pages, true, &Page::IsThere)->Id);
}

// --- The pass

void PopupWelcomeBack::ShowPass(const WBReturnerPass& pass) {
  if (std::exchange(_shownPass, pass.PassStartTimestamp) != pass.PassStartTimestamp) {
    _rows.Show(std::views::iota(0, pass.GetStepCount()),
               [&](ReturnerPassRow& row, int32_t step) { row.Show(pass, step); });
    _timerText->SetPreTextLocId("IDS_RETURNER_PASS_TIME");
    _timerText->NetTimer.SetEndTimestamp(EndOf(pass));
    _timerText->StartTimer();
  }
  for (size_t i = 0; i < _rows.Count(); i++) _rows[i].Refresh(pass);
  const bool isComplete = pass.CurrentStepIndex >= pass.GetStepCount();
  _progress->SetText(isComplete
                         ? Localize("IDS_PASS_COMPLETE")
                         : Localize("IDS_RETURNER_PROGRESS", {pass.CurrentMissionPoints, pass.PointsPerStep,
                                                              pass.CurrentStepIndex + 1}));
  const auto price = PriceOfStep();
  PutBefore(isComplete || !price ? nullptr : &_rows[size_t(pass.CurrentStepIndex)].Owner(), *_unlockButton);
  if (price) _unlockButton->SetText(Localize("IDS_RETURNER_BUY_STEP") + "  " + price->GetCostString());
  const auto paidTrack = WelcomeBackManager::PaidTrack();
  _premiumButton->Owner().SetActive(pass.PlayerOwnsPass || paidTrack);
  _premiumButton->Button->SetInteractable(!pass.PlayerOwnsPass);
  if (pass.PlayerOwnsPass) {
    _premiumButton->SetText("<sprite=check> " + Localize("IDS_STORE_RETURNER_PASS"));
  } else if (paidTrack) {
    _premiumButton->SetText(Localize(paidTrack->NameLoc) + "  " + paidTrack->ItemCost->GetCostString());
  }
  if (pass.LastStepSeen < pass.CurrentStepIndex) TellSteps(pass);
}

void PopupWelcomeBack::TellSteps(const WBReturnerPass& pass) {
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_PASS_LEVEL_UNLOCKED", {pass.CurrentStepIndex - pass.LastStepSeen}));
  for (int32_t step = pass.LastStepSeen; step < pass.CurrentStepIndex; step++)
    if (std::cmp_less(step, _rows.Count())) _rows[size_t(step)].Celebrate();
  SetReturnerPassLastStepSeen_Request seen;
  seen.LastStep = pass.CurrentStepIndex;
  // Once, however long the server takes.
  PlayerSave::Instance().Get<WelcomeBackSave>().ReturnerPass->LastStepSeen = pass.CurrentStepIndex;
  Ask(seen).Forget();
}

// One that he can collect.
bool PopupWelcomeBack::SeesReward() const {
  const WBReturnerPass* const pass = WelcomeBackManager::Pass();
  const auto interestOf = [pass](int32_t step) { return ReturnerPassRow::InterestOf(*pass, step); };
  return pass && _shortcuts.IsCollectableInSight(_rows, interestOf);
}

void PopupWelcomeBack::GoToNextReward() {
  const WBReturnerPass* const pass = WelcomeBackManager::Pass();
  if (!pass || _rows.Count() == 0 || _tabs->Current() != WelcomeBackTabId::ReturnerPass) return;
  const int32_t next = WelcomeBackManager::FirstToCollect(*pass).value_or(pass->CurrentStepIndex);
  Start(GlideIntoView(Engine::RectOf(_rows[std::min(size_t(next), _rows.Count() - 1)])));
}

void PopupWelcomeBack::OnFirstFrame() {
  if (const auto view = _steps->GetAbove<Engine::ScrollView>()) _shortcuts.Place(*view);
  GoToNextReward();
}

void PopupWelcomeBack::OnFrame() {
  constexpr double SECONDS = 0.3;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _nextLook) return;
  _nextLook = now + SECONDS;
  const WBReturnerPass* const pass = WelcomeBackManager::Pass();
  if (!pass || _tabs->Current() != WelcomeBackTabId::ReturnerPass) return _shortcuts.Hide();
  _shortcuts.Show(_rows, [pass](int32_t step) { return ReturnerPassRow::InterestOf(*pass, step); });
}

void PopupWelcomeBack::BuyPass() {
  const WBReturnerPass* const pass = WelcomeBackManager::Pass();
  const auto item = WelcomeBackManager::PaidTrack();
  if (!pass || !item) return;
  const auto offered = New<StoreItem>(item);
  offered->OfferEnd = EndOf(*pass);
  StoreItemOffer::Open(offered, {.Context = TrackingContextType::WelcomeBack,
                                 .SubContext = TrackingSubContextType::ReturnerPass});
}

void PopupWelcomeBack::OfferStep() {
  using Offer = PopupActionCostWithBack;
  const WBReturnerPass* const pass = WelcomeBackManager::Pass();
  const Ptr<IResourceCost> price = PriceOfStep();
  if (!pass || !price) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(Offer::TitleId, "IDS_RETURNER_BUY_STEP");
  parameters->addParam(Offer::BodyId, "IDS_RETURNER_BUY_STEP_TEXT");
  parameters->addParam(Offer::OkCallbackId, {this, [this] { Start(BuyStep()); }});
  parameters->addParam(Offer::COST, price);
  parameters->addParam(Offer::TIME_REMAINING, EndOf(*pass) - NetworkTimer::GetServerTime());
  PopupManager::Instance().Show(Offer::POPUP_ID, parameters);
}

Engine::Routine PopupWelcomeBack::BuyStep() {
  const auto price = PriceOfStep();
  if (!price ||
      !UpSale::CanPayOrOffer({price}, {TrackingContextType::WelcomeBack, TrackingSubContextType::LevelUp}))
    co_return;
  const InputBlock wait("Step of the returner pass being bought");
  const auto answer = co_await Ask(PurchaseReturnerPassStep_Request());
  if (!HasSucceeded(answer)) EventDelegate::TellFailure();
}

// --- The offers

void PopupWelcomeBack::ShowOffers() {
  StoreSection section{New<StoreSectionData>(), WelcomeBackManager::Offers()};
  section.Data->TitleName = "IDS_RETURNER_OFFERS";
  section.Data->HeaderCurrency = SorvelResourceType::Hardcash;
  section.Data->AnalyticSubContext = TrackingSubContextType::ExculsiveOffer;
  _offers->Width = 860;
  _offers->Show(section, StoreFront::Base);
}

}  // namespace Zal
