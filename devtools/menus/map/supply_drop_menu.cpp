#include "devtools/menus/map/supply_drop_menu.h"

#include <cmath>

#include "base/values/text.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_list.h"
#include "devtools/menus/map/radar_menu.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// What a list of rewards holds, one of which the way goes on with.
struct Branch {
  const DataLink<RewardData> Link;
  int32_t Quantity = 1;
  bool IsDrawn = false;  // it is a draw's result, whose own amount comes with its contents
};

int32_t ValueOf(const Ptr<Quantity>& quantity) { return quantity ? quantity->GetValue(0) : 1; }

std::vector<Branch> BranchesOf(const RewardData& reward) {
  std::vector<Branch> branches;
  if (const auto* const list = dynamic_cast<const RewardList*>(&reward)) {
    for (const RewardItem& item : list->List) branches.push_back({item.Reward, ValueOf(item.Quantity)});
  } else if (const auto* const draw = dynamic_cast<const RewardListWeight*>(&reward)) {
    for (const WeightItem& item : draw->WeightList) branches.push_back({item.Reward, 1, true});
  } else if (const auto* const drop = dynamic_cast<const RewardSupplyDrop*>(&reward)) {
    if (drop->Dart) branches.push_back({drop->Dart->Reward, ValueOf(drop->Dart->Quantity)});
    branches.push_back({DataLink<RewardData>(drop->RareDrop), 1, true});
  }
  return branches;
}

std::string AmountText(int32_t quantity, float modifier) {
  return " x" + std::to_string(static_cast<int32_t>(std::ceil(float(quantity) * modifier)));
}

}  // namespace

std::string DebugSupplyDropUtil::GetRewardPath(const Ptr<RewardData>& reward,
                                               std::span<const std::string> way, float modifier,
                                               int32_t quantity) {
  if (!reward) return "";
  const std::vector<Branch> branches = BranchesOf(*reward);
  if (branches.empty()) {
    DataManager& data = DataManager::Instance();
    return data.GetNameFor(data.GetGuid(*reward)) + AmountText(quantity, modifier);
  }
  for (const Branch& branch : branches) {
    if (way.empty() || branch.Link.Guid != way.front()) continue;
    const auto rest = way.subspan(1);
    if (rest.empty() && !branch.IsDrawn) return branch.Link.Name() + AmountText(branch.Quantity, modifier);
    return branch.Link.Name() + " > " + GetRewardPath(branch.Link.Get(), rest, modifier, branch.Quantity);
  }
  return "";
}

std::string DebugSupplyDropUtil::GetRewardPath(const std::vector<std::string>& way,
                                               const Engine::Ref<SDController>& drop) {
  const auto feature = drop ? drop->GetSupplyDropData() : nullptr;
  if (!feature) return "";
  const bool isNear = drop->GetDistanceState() == Distance::Value::ShortRange;
  const float modifier = isNear ? 1 : 1 + feature->GetLongRangeModificationPercentage() / 100;
  return GetRewardPath(feature->GetRewardData(), way, modifier, 1);
}

// --- What came

void SupplyDropHistory::OnCreated() {
  _listeners.Add(EventDelegate::SupplyDropRewardHistoryReceivedEvent, this, &SupplyDropHistory::OnReceived);
}

Engine::Ref<SDController> SupplyDropHistory::DropInFocus() {
  if (!PopupManager::IsValid()) return nullptr;
  const auto popup = PopupManager::Instance().GetPopupById(PopupSupplyDropFocusView::POPUP_ID);
  const auto view = popup ? popup->Get<PopupSupplyDropFocusView>() : nullptr;
  return view ? view->Drop() : nullptr;
}

void SupplyDropHistory::OnReceived(const std::string& history) {
  if (history.empty()) return;
  constexpr size_t MOST = 20;
  std::vector<std::string>& lines = GetWorld().Get<Lines>().Texts;
  for (const std::string& way : Orvex::Split(history, ','))
    lines.insert(lines.begin(), DebugSupplyDropUtil::GetRewardPath(Orvex::Split(way, '-'), DropInFocus()));
  if (lines.size() > MOST) lines.resize(MOST);
}

void ListSupplyDrop(DebugMenu& menu) {
  menu.Heading("Supply drop");
  const Engine::Ref<SDController> drop = SupplyDropHistory::DropInFocus();
  if (!drop) {
    menu.Value("State", "No SD / ESD selected");
  } else if (!drop->IsReady()) {
    menu.Value("State", "SD / ESD is on cooldown");
  } else if (!drop->IsInRange()) {
    menu.Value("State", "SD / ESD is out of range");
  } else {
    menu.Value("State", "Ready");
    menu.Value("Reward", drop->GetSupplyDropData()->GetRewardName());
    menu.Button("Spin!", [drop] {
      if (drop) drop->CollectSupplyDrop();
    });
  }
  for (const std::string& line : Engine::World::Current().Get<SupplyDropHistory::Lines>().Texts)
    menu.Value("Drawn", line);
}

}  // namespace Zal
