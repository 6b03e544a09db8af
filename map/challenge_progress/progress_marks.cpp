#include "map/challenge_progress/progress_marks.h"

#include "features/rewards/lists/reward_preview.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour PLATE, CLAIMED{1.3f, 1.9f, 0.7f, 1},  // of the usual surface
    GREY{0.5f, 0.5f, 0.5f, 1}, WHITE{1, 1, 1, 1};

}  // namespace

// --- A reward

void BattleRewardIcon::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_picture", _picture);
  fields("_claimedIcon", _claimedIcon);
}

void BattleRewardIcon::ArrangeTemplate() {
  PutPart(_plate->Owner(), {0, 0}, {SIDE, SIDE});
  PutPart(_picture->Owner(), {0, 0}, {SIDE - 14, SIDE - 14});
  PutPart(_claimedIcon->Owner(), {SIDE / 2 - 12, 12 - SIDE / 2}, {44, 44});
}

void BattleRewardIcon::Setup(int64_t winStep, std::vector<Ptr<RewardData>> rewards, std::string title) {
  _winStep = winStep;
  _rewards = std::move(rewards);
  _title = std::move(title);
  _picture->LoadRewardPreviewImage(_rewards.back(), IconStyle::NoBackground);
  _claimedIcon->ShowStandIn("check");
  SetClaimed(false);
}

void BattleRewardIcon::SetClaimed(bool isClaimed) {
  _isClaimed = isClaimed;
  _plate->Colour = isClaimed ? CLAIMED : PLATE;
  _claimedIcon->Owner().SetActive(isClaimed);
}

void BattleRewardIcon::SetGrey(bool isGrey) { _plate->Tint = isGrey ? GREY : WHITE; }

void BattleRewardIcon::OnPointerClick(const Engine::PointerEvent&) {
  if (HasPreview && !_rewards.empty()) RewardPreview::Open(_rewards, _title);
}

// --- A loss

void BattleLostIcon::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_mark", _mark);
}

void BattleLostIcon::ArrangeTemplate() {
  PutPart(_plate->Owner(), {0, 0}, {SIDE, SIDE});
  PutPart(_mark->Owner(), {0, 0}, {SIDE - 12, SIDE - 12});
  _plate->Colour = PLATE;
}

// The hearts are those that he may still lose.
void BattleLostIcon::SetLost(bool isLost) { _mark->ShowStandIn(isLost ? "wrong" : "heart"); }

}  // namespace Zal
