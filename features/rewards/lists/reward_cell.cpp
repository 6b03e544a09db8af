#include "features/rewards/lists/reward_cell.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_level.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"
#include "engine/interface/canvas_group.h"
#include "session/player/player_save.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/previews/info_button.h"

namespace Zal {

namespace {

// Of an incubator, whose look tells what it is; none for other kinds.
Ptr<RewardData> RecordOf(const Reward& reward) {
  if (const auto* const won = dynamic_cast<const RewardBattleIncubator*>(&reward))
    return won->RewardIncubatorResource;
  const auto* const incubator = dynamic_cast<const RewardIncubator*>(&reward);
  return incubator ? DataLink<RewardData>(incubator->RewardId).GetNoWarning() : nullptr;
}

Ptr<CollectibleTypeData> CollectibleIn(const Ptr<RewardData>& reward) {
  const auto given = reward.As<RewardCollectibleData>();
  return given ? given->CollectibleData.GetNoWarning() : nullptr;
}

// By what lies there, or around it.
bool IsTapAnswered(const Engine::SceneObject* place) {
  const auto answers = [](const Engine::SceneObject& one) {
    return std::ranges::any_of(one.GetAll<Engine::ClickHandler>(), &Engine::ClickHandler::WantsClick);
  };
  while (place && !answers(*place)) place = place->Parent();
  return place;
}

}  // namespace

std::string NameOf(const CollectibleTypeData& collectible) {
  const auto* const skin = dynamic_cast<const CreatureSkinData*>(&collectible);
  const auto* const title = dynamic_cast<const PlayerTitleData*>(&collectible);
  return skin ? Localize(skin->LocalizedName) : title ? Localize(title->Loc) : "";
}

void RewardCell::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  fields("_amountText", _amount);
  fields("_infoButton", _infoButton);
}

void RewardCell::ArrangeTemplate() { PutInfoButtonOnCorner(*_infoButton); }

void RewardCell::OnEnabled() {
  _listeners.Add(_infoButton->Clicked, this, &RewardCell::OpenPreview);
  SetPreviewEnabled(true);
}

void RewardCell::SetPreviewEnabled(bool isEnabled) {
  const bool hasPreview = isEnabled && _reward && RewardPreview::HasContents(*_reward);
  _infoButton->Owner().SetActive(hasPreview);
  _pictureTaps.Clear();
  if (!hasPreview || IsTapAnswered(Owner().Parent())) return;
  auto& picture = _picture->Sibling<HoldEventTrigger>();
  picture.SetEnabled(true);
  _picture->Sibling<Engine::Graphic>().IsRaycastTarget = true;
  _pictureTaps.Add(picture.Tapped, this, &RewardCell::OpenPreview);
}

float RewardCell::KeepLegible(float scale) {
  constexpr float SMALLEST = 26, LARGEST = 72, LINE = 1.25f;
  const float usual = _amount->FontSize;
  _amount->FontSize = std::max(usual, std::min(SMALLEST / std::max(scale, 0.01f), LARGEST));
  return (_amount->FontSize - usual) * LINE;
}

void RewardCell::ShowAmount(int64_t amount) {
  _amount->Owner().SetActive(amount > 0);
  _amount->SetText(TextOfNumber(amount));
}

// Subscribers get more of it.
void RewardCell::ShowRaised(int64_t amount) {
  _amount->SetText(Orvex::Format("<color=#FFF143>{0}</color>", amount));
}

// There is one of each: instead of an amount.
void RewardCell::SayWhetherOwned(const CollectibleTypeData& collectible, bool isOwned) {
  const std::string state = Orvex::Format("<color={0}>{1}</color>", isOwned ? "#A9B8C9" : "#FFC94D",
                                          Localize(isOwned ? "IDS_COLLECTIBLE_OWNED" : "IDS_NEW"));
  const std::string name = NameOf(collectible);
  _amount->Owner().SetActive(true);
  _amount->SetText(name.empty() ? state : name);
  if (!name.empty()) AddLine(state);
}

void RewardCell::SayTaken() {
  if (const auto collectible = CollectibleIn(_reward)) SayWhetherOwned(*collectible, true);
}

void RewardCell::ShowHeldBack(const std::string& why) {
  Owner().Add<Engine::CanvasGroup>().Alpha = 0.6f;
  _amount->Owner().SetActive(true);
  _amount->SetText(Orvex::Format("<color=#FF9A8A>{0}</color>", why));
}

void RewardCell::AddLine(const std::string& text) {
  if (!text.empty()) _amount->SetText(_amount->GetText() + "\n<size=70%>" + text + "</size>");
}

void RewardCell::Show(const Engine::Ptr<RewardData>& reward, int64_t amount, IconStyle style) {
  const RewardPreviewCell kind = reward->GetPreviewCell();
  if (const auto collectible = CollectibleIn(reward)) {
    SayWhetherOwned(*collectible, RunningGame::Current().OwnsCollectible(collectible->Id));
  } else {
    ShowAmount(amount);
  }
  _picture->LoadRewardPreviewImage(reward, style);
  const bool isRaised =
      kind == RewardPreviewCell::BattlePassXp && RunningGame::Current().HasActiveSubscription();
  if (isRaised) ShowRaised(BattlePassConfig::PointsWithPerk(amount));
  _reward = reward;
  SetPreviewEnabled(true);
}

void RewardCell::Show(const ResourceTypeData& resource, int64_t amount) {
  ShowAmount(amount);
  _picture->LoadResourcePreviewImage(resource);
}

void RewardCell::Show(const CollectibleTypeData& collectible) {
  ShowAmount(0);
  _picture->ShowCollectible(collectible);
}

void RewardCell::Show(const AssetIdentifier& picture, int64_t amount) {
  ShowAmount(amount);
  _picture->LoadImageFromBundle(picture);
}

void RewardCell::Show(const Reward& reward) {
  const std::string path = reward.GetCardIconCdnPath();
  const bool isMember = RunningGame::Current().HasActiveSubscription();
  if (!path.empty()) {
    ShowAmount(reward.GetRewardAmount());
    _picture->LoadFromCdn(path);
  } else if (const auto* const resource = dynamic_cast<const ResourceReward*>(&reward)) {
    const auto given = resource->GetResource();
    const auto currency = isMember ? given.As<CurrencyResourceData>() : nullptr;
    if (const auto picture = currency ? currency->IconVip.GetNoWarning() : std::nullopt) {
      Show(*picture, reward.GetRewardAmount());
    } else if (given) {
      Show(*given, reward.GetRewardAmount());
    }
  } else if (const auto* const collectible = dynamic_cast<const RewardCollectible*>(&reward)) {
    const auto record =
        CollectibleSave::GetCollectibleDataFrom(collectible->CollectibleId, collectible->CollectibleType);
    if (!record) return;
    Show(*record);
    SayWhetherOwned(*record, RunningGame::Current().OwnsCollectible(record->Id));
  } else if (const auto record = RecordOf(reward)) {
    Show(record, 1);
  } else {
    const bool isPassXp = dynamic_cast<const RewardBattlePassXp*>(&reward);
    ShowAmount(reward.GetRewardAmount());
    if (isPassXp && isMember) ShowRaised(reward.GetRewardAmount());
    _picture->ShowStandIn(isPassXp ? "experience" : "incubator");
  }
}

RewardCells AddRewardCells(Engine::SceneObject& parent, const IRewardItem& item,
                           const RewardCellOptions& options) {
  const RewardLevel level(options.Place.Level);
  Ptr<RewardData> reward = item.GetReward();
  Ptr<IQuantity> quantity = item.GetQuantity();
  if (reward.As<RewardCollectibleData>() && !options.IsPast && reward->ContainsAllOwnedCollectibles()) {
    const RewardItemValue instead = RewardItemValue::GetAlternateRewardData({New<FixedQuantity>(1), reward});
    reward = instead.Reward;
    quantity = instead.Quantity;
  }
  const int32_t amount = quantity ? quantity->GetValue(0) : 0;
  if (!reward || amount <= 0) return {};
  if (reward.As<RewardList>() || reward.As<RewardByLevel>())
    return AddRewardCells(parent, reward->GetRewardPreview(), options);
  const RewardPreviewCell kind = reward->GetPreviewCell();
  const bool isHidden = kind == RewardPreviewCell::BattlePassXp && !options.ShowsBattlePassXp &&
                        !RunningGame::Current().IsBattlePassRunning();
  if (kind == RewardPreviewCell::None || isHidden) return {};
  RewardCell& cell = Engine::Instantiate(Engine::Template<RewardCell>(), &parent);
  cell.Show(reward, amount, options.Style);
  cell.SetPlace(options.Place);
  if (!options.HasPreview) cell.SetPreviewEnabled(false);
  return {cell};
}

void FitRewardRow(Engine::SceneObject& row, size_t count, Engine::Vector2 room) {
  constexpr float WIDTH = 260, HEIGHT = 336, SPACE = 40;
  const float needed = float(std::max<size_t>(count, 1)) * (WIDTH + SPACE) - SPACE;
  float height = HEIGHT;
  const float usual = std::min(room.X / needed, room.Y / HEIGHT);
  for (const auto& cell : row.GetAllBelow<RewardCell>())
    height = std::max(height, HEIGHT + cell->KeepLegible(usual));
  const float scale = std::min(room.X / needed, room.Y / height);
  Engine::RectOf(row).SetSize({needed, height});
  row.LocalScale = Engine::Vector3(scale, scale, 1);
}

}  // namespace Zal
