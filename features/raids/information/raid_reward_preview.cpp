#include "features/raids/information/raid_reward_preview.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/battles/raid_data.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float BESIDE_PICTURE = RaidRewardPreview::HEIGHT + 30,
                TEXT_WIDTH = RaidRewardPreview::WIDTH - BESIDE_PICTURE;

// Around the middle, however wide the place is.
void PlaceAroundMiddle(const Engine::Component& part, float left, float top, Engine::Vector2 size) {
  Engine::RectTransform& area = Engine::RectOf(part);
  area.SetAnchors({0.5f, 1}, {0.5f, 1});
  area.SetPivot({0, 1});
  area.SetSizeDelta(size);
  area.SetAnchoredPosition({left - RaidRewardPreview::WIDTH / 2, -top});
}

}  // namespace

void RaidRewardPreview::Describe(Engine::Fields& fields) {
  fields("_rewardPicture", _rewardPicture);
  fields("_rewardText", _rewardText);
  fields("_remainingText", _remainingText);
  fields("_previewButton", _previewButton);
  fields("_noRewardText", _noRewardText);
}

void RaidRewardPreview::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PlaceAroundMiddle(*_rewardPicture, 0, 0, {HEIGHT, HEIGHT});
  PlaceAroundMiddle(*_rewardText, BESIDE_PICTURE, 10, {TEXT_WIDTH, 60});
  PlaceAroundMiddle(*_previewButton, BESIDE_PICTURE, 90, {380, 84});
  PlaceAroundMiddle(*_remainingText, BESIDE_PICTURE + 400, 90, {TEXT_WIDTH - 400, 84});
  PlaceAroundMiddle(*_noRewardText, 0, 0, {WIDTH, HEIGHT});
  StyleLabel(*_rewardText, 40, Engine::TextAlignment::Left);
  StyleLabel(*_remainingText, 36, Engine::TextAlignment::Left);
  StyleLabel(*_noRewardText, 40, Engine::TextAlignment::Centre);
}

void RaidRewardPreview::OnEnabled() {
  _rewardText->SetText(Localize("IDS_RAID_NEXT_REWARD"));
  _noRewardText->SetText(Localize("IDS_RAID_NO_MORE_REWARDS"));
  SetLabel(*_previewButton, Localize("IDS_RAID_SEE_REWARD"));
  _listeners.Add(_previewButton->Clicked, [this] { _raid->OpenRewardPreview(); });
}

void RaidRewardPreview::SetRaidRewardPreview(const Engine::Ptr<RaidData>& raid) {
  _raid = raid;
  const Engine::Ptr<RewardData> reward = raid->GetNextPlayerReward();
  for (Engine::SceneObject* const part :
       {&_rewardPicture->Owner(), &_rewardText->Owner(), &_remainingText->Owner(), &_previewButton->Owner()})
    part->SetActive(bool(reward));
  _noRewardText->Owner().SetActive(!reward);
  if (!reward) return;
  _rewardPicture->LoadRewardPreviewImage(reward);
  _remainingText->SetText(Localize("IDS_REMAINING", {raid->GetRemainingReward()}));
}

}  // namespace Zal
