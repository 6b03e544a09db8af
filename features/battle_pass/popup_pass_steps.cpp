#include "features/battle_pass/popup_pass_steps.h"

#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "creatures/growth/up_sale.h"
#include "data/records/store/cost_object.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/shell_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/scrolled_list.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float REWARD_WIDTH = 260, REWARD_HEIGHT = 336, GAP = 20;

// What several steps cost of one resource.
struct SumOfPrices : IResourceCost {
  bool IsValid(const std::string&) const override { return bool(Resource); }
  Ptr<ResourceTypeData> GetResourceTypeData() const override { return Resource; }
  int32_t GetValue(int32_t) const override { return Amount; }
  Ptr<ResourceTypeData> Resource;
  int32_t Amount = 0;
};

struct StepsPrice {
  void Add(const IResourceCost& price) {
    const auto resource = price.GetResourceTypeData();
    auto sum = std::ranges::find(Sums, resource, &SumOfPrices::Resource);
    if (sum == Sums.end()) {
      sum = Sums.emplace(sum);
      sum->Resource = resource;
    }
    sum->Amount += price.GetValue(0);
  }
  bool CanBuy() const {
    return std::ranges::all_of(Sums, [](const SumOfPrices& sum) { return sum.CanBuy(); });
  }
  std::string GetCostString() const {
    std::string text;
    for (const SumOfPrices& sum : Sums) text += (text.empty() ? "" : "  ") + sum.GetCostString();
    return text;
  }
  std::vector<SumOfPrices> Sums;
};

Ptr<StepsPrice> PriceOf(const BattlePassEvent& season, int32_t reached, int32_t amount) {
  const auto price = New<StepsPrice>();
  for (int32_t step = reached; step < reached + amount; step++) {
    if (const auto one = season.GetUnlockCost(step)) price->Add(*one);
  }
  return price;
}

}  // namespace

void PopupPassSteps::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupPassSteps::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_timerText", _timerText);
  fields("_rewards", _rewards);
  fields("_minusButton", _minusButton);
  fields("_plusButton", _plusButton);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

// The buttons stay where they are, however many rewards there are.
void PopupPassSteps::ArrangeTemplate() {
  _rewards->Owner().Add<Engine::LayoutElement>().PreferredHeight = REWARD_HEIGHT;
}

void PopupPassSteps::OnCreated() {
  _rewardRow = BeginAtLeft(*_rewards, REWARD_HEIGHT);
  _rewardRow->Add<Engine::HorizontalLayoutGroup>().Spacing = GAP;
}

void PopupPassSteps::OnEnabled() {
  Popup::OnEnabled();
  _season = BattlePassManager::Season();
  if (!BattlePassManager::IsGainingExperience()) return ClosePopup();
  _title->SetText(Localize("IDS_PASS_BUY_TITLE"));
  SetLabel(*_minusButton, "-");
  SetLabel(*_plusButton, "+");
  CloseOnClick(_closeButton);
  BattlePassManager::WhenSeasonEnds(_listeners, [this] { ClosePopup(); });
  _listeners.Add(_timerText->Callback, [this] { ClosePopup(); });
  BattlePassManager::CountDown(*_timerText, *_season);
  _listeners.Add(_minusButton->Clicked, [this] { Choose(_amount - 1); });
  _listeners.Add(_plusButton->Clicked, [this] { Choose(_amount + 1); });
  // Without bonus steps there are none that would follow.
  _listeners.Add(_plusButton->NotInteractableOnClick, [this] {
    if (_season->GetSteps().back()->BonusStep)
      ToasterNotificationCenter::Instance().Post("IDS_PASS_CANNOT_PURCHASE_BONUS_NODES");
  });
  _listeners.Add(_buyButton->Button->Clicked, [this] { Start(Buy()); });
  Choose(1);
}

void PopupPassSteps::Choose(int32_t amount) {
  const int32_t reached = BattlePassManager::Save().CurrentStepIndex;
  const int32_t most = static_cast<int32_t>(_season->GetPurchasableSteps().size()) - reached;
  if (most < 1) return ClosePopup();
  _amount = std::clamp(amount, 1, most);
  _minusButton->SetInteractable(_amount > 1);
  _plusButton->SetInteractable(_amount < most);
  _description->SetText(Localize("IDS_PASS_BUY_DESC", {reached, reached + _amount}));
  ShowRewards();
  ShowPrice();
}

void PopupPassSteps::ShowRewards() {
  for (Engine::SceneObject* cell : _rewardRow->Children()) GetWorld().DestroyNow(*cell);
  const BattlePassSave& save = BattlePassManager::Save();
  for (int32_t step = save.CurrentStepIndex; step < save.CurrentStepIndex + _amount; step++) {
    for (const PassTrack track : {PassTrack::Free, PassTrack::Paid}) {
      const auto reward = save.OwnsTrack(track) ? _season->GetReward(step, int32_t(track)) : nullptr;
      if (reward)
        AddRewardCells(*_rewardRow, RewardItemValue(New<FixedQuantity>(1), reward),
                       {.Place = {.Level = save.PlayerInitialLevel}});
    }
  }
  _going.Stop();
  _going = Start(GoToLatestReward());
}

Engine::Routine PopupPassSteps::GoToLatestReward() {
  co_await Engine::NextFrame();  // the row has its layout then
  const auto cells = _rewardRow->Children();
  if (cells.empty()) co_return;
  SetRowWidth(*_rewards, float(cells.size()) * (REWARD_WIDTH + GAP) - GAP);
  if (!_rewards->ScrollsHorizontally) co_return;
  co_await GlideIntoView(Engine::RectOf(*cells.back()));
}

void PopupPassSteps::ShowPrice() {
  _buyButton->SetCost(PriceOf(*_season, BattlePassManager::Save().CurrentStepIndex, _amount));
}

Engine::Routine PopupPassSteps::Buy() {
  const auto price = PriceOf(*_season, BattlePassManager::Save().CurrentStepIndex, _amount);
  const auto missing = std::ranges::find_if_not(price->Sums, [](const auto& sum) { return sum.CanBuy(); });
  if (missing != price->Sums.end()) {
    UpSale::Offer(missing->Resource, missing->GetMissingAmount(),
                  {TrackingContextType::BattlePass, TrackingSubContextType::UpsellBattlePassStep});
    co_return;
  }
  const InputBlock wait("Steps of the pass being bought");
  PurchaseBattlePassStep_Request request;
  request.StepPurchaseAmount = _amount;
  request.Season = _season->TrackingId;
  const auto answer = co_await Ask(request);
  if (!HasSucceeded(answer)) {
    EventDelegate::TellFailure();
    co_return;
  }
  ClosePopup();
}

}  // namespace Zal
