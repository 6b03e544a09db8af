#include "features/purchase_gift/popup_ftci_offer.h"

#include "analytics/hub/analytics_utilities.h"
#include "commands/framework/ask.h"
#include "commands/purchase_gift/purchase_gift_messages.h"
#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/single_rewards.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/purchase_gift/ftci_cache.h"
#include "features/purchase_gift/reports.h"
#include "session/time/network_timer.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/scrolled_list.h"

namespace Zal {

namespace {

// Three are seen at once.
constexpr float GAP = 12, WIDTH = 3 * (FtciCard::WIDTH + GAP) - GAP;
constexpr const char* ENTRY_POINT = "FTCI";

// The creature whose DNA is the main reward.
Ptr<CreatureStaticData> FindCreature(const FtciGiftData& gift) {
  for (const RewardItem& item : gift.MainReward->Rewards)
    if (const auto dna = item.Reward.GetNoWarning().As<RewardDnaData>()) return dna->GetCreatureStaticData();
  return nullptr;
}

}  // namespace

void PopupFtciOffer::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_giftText", _giftText);
  fields("_description", _description);
  fields("_cards", _cards);
  fields("_goButton", _goButton);
  fields("_closeButton", _closeButton);
}

void PopupFtciOffer::ArrangeTemplate() {
  _cards->Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, FtciCard::HEIGHT});
}

void PopupFtciOffer::OnCreated() {
  _container = BeginAtLeft(*_cards, FtciCard::HEIGHT);
  _container->Add<Engine::HorizontalLayoutGroup>().Spacing = GAP;
}

void PopupFtciOffer::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(std::string(POPUP_ID));
  CloseOnClick(_closeButton);
  SetLabel(*_goButton, Localize("IDS_STORE_GO"));
  _listeners.Add(_goButton->Clicked, this, &PopupFtciOffer::GoToPurchase);
  _listeners.Add(EventDelegate::FtciSaveRetrievedEvent, this, &PopupFtciOffer::Refresh);
  Refresh();
  IntroduceGifts();
  AnswerByItself([this] { ClosePopup(); }, 4);
}

void PopupFtciOffer::OnDisabled() {
  EventDelegate::OnShowBottomHud(std::string(POPUP_ID));
  EventDelegate::OnShowTopHud();
  EventDelegate::FirePopupFtciOfferDoneEvent();
}

void PopupFtciOffer::Refresh() {
  const auto gift = PurchaseGifts::Current();
  const auto data = gift ? DataLink<FtciGiftData>(gift->GiftDataGuid).GetNoWarning() : nullptr;
  if (!data || !data->MainReward) return ClosePopup();
  if (gift->GiftDataGuid != _gift.GiftDataGuid)
    _picture->Show({.Creature = FindCreature(*data), .BackgroundCdn = data->Background3dImageCDN});
  if (gift->IsCompleted && !_gift.IsCompleted) Ask(SetFtciCompletedGiftSeen_Request()).Forget();
  _gift = *gift;
  ShowCards();
  _goButton->Owner().SetActive(!_gift.IsGranted);
  // What he collects, he sees arrive there.
  _gift.IsGranted ? EventDelegate::OnShowTopHud() : EventDelegate::OnHideTopHud();
  ShowTexts(*data);
  Remember();
}

// The row begins with what he can collect, or else with what comes next.
void PopupFtciOffer::ShowCards() {
  _rewardCards.Show(_gift.Rewards, [this](FtciCard& card, const FtciGiftRewardModel& reward) {
    card.OnCollect = [this, index = reward.OriginalIndex] { Start(Collect(index)); };
    card.Show(reward);
  });
  SetRowWidth(*_cards, float(_gift.Rewards.size()) * (FtciCard::WIDTH + GAP) - GAP);
  const auto next = std::ranges::find_if(_gift.Rewards, [](const FtciGiftRewardModel& reward) {
    return reward.State != GiftRewardState::Claimed;
  });
  if (next != _gift.Rewards.end())
    _cards->ScrollToElement(static_cast<int32_t>(next - _gift.Rewards.begin()));
}

void PopupFtciOffer::ShowTexts(const FtciGiftData& data) {
  const bool canCollect = _gift.Find(GiftRewardState::Unlocked);
  const int32_t days = _gift.Rewards.empty() ? 0 : _gift.Rewards.back().Day();
  _giftText->SetText(data.TitleLocId.empty() ? "" : Localize(data.TitleLocId));
  if (_gift.IsCompleted) {
    _title->SetText(Localize("IDS_FTCI_CONGRATS"));
    _description->SetText(Localize("IDS_FTCI_ALL_GIFTS_COLLECTED"));
  } else if (_gift.IsGranted) {
    _title->SetText(Localize(canCollect ? "IDS_FTCI_GIFT_UNLOCKED" : "IDS_FTCI_RETURN_TOMORROW"));
    _description->SetText(canCollect ? Localize("IDS_FTCI_TODAYS_GIFT_UNLOCKED_DESC", {days})
                                     : Localize("IDS_FTCI_COME_BACK_TOMORROW"));
  } else {
    _title->SetText(_gift.OfferTitle());
    _description->SetText(Localize("IDS_FTCI_REAL_MONEY_GIFT_DESC", {days}));
  }
}

// What he sees now, the popup doesn't open for again.
void PopupFtciOffer::Remember() {
  FtciCache cache = FtciCache::Load();
  const bool isRunning = _gift.IsGranted && !_gift.IsCompleted;
  if (isRunning && !cache.PopupSeenAfterGiftGranted)
    ReportGift(&TrackingConfiguration::FtciGiftGranted, _gift);
  cache.PopupSeenAfterGiftGranted = isRunning;
  cache.UnlockedRewardSeen.clear();
  for (const FtciGiftRewardModel& reward : _gift.Rewards)
    if (reward.State != GiftRewardState::Locked) cache.UnlockedRewardSeen.push_back(reward.OriginalIndex);
  cache.LastSeenPopupTimestamp = NetworkTimer::GetServerTime();
  cache.Save();
}

void PopupFtciOffer::IntroduceGifts() {
  if (PurchaseGifts::Save().IntroPopupSeen) return;
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::FtciFirstTimePopupSeen,
      {{"popup_id", std::string(ReportedName(_gift))}, {"custom_action", "FTCI popup display"}});
  Ask(SetFtciIntroPopupSeen_Request()).Forget();
}

Engine::Routine PopupFtciOffer::Collect(int32_t rewardIndex) {
  const InputBlock wait("Purchase's gift being collected");
  CollectFtciGiftReward_Request request;
  request.GiftDataGuid = _gift.GiftDataGuid;
  request.GiftRewardIndex = rewardIndex;
  const auto answer = co_await Ask(request);
  if (!HasSucceeded(answer)) EventDelegate::TellFailure();
}

void PopupFtciOffer::GoToPurchase() {
  const auto data = DataLink<FtciGiftData>(_gift.GiftDataGuid).Get();
  ClosePopup();
  if (data->DeepLinkLocation == DeeplinkLocation::BattlePass) return BattlePassManager::OpenPass();
  EventDelegate::OnSnapToElement(MainMenuIndexes::STORE_INDEX, ENTRY_POINT);
  EventDelegate::OnScrollShop(data->StoreSectionDeepLink);
  if (!data->StoreItemDeepLink.empty()) EventDelegate::FireOpenStoreItem(data->StoreItemDeepLink);
}

}  // namespace Zal
