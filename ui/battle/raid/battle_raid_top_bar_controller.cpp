#include "ui/battle/raid/battle_raid_top_bar_controller.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "core/util/localize.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "ui/battle/health_bars/health_bar_ui_controller.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SCALE = 1.5f, BANNER_SHOWN = 2;  // seconds
constexpr Vector2 ROUND_MARK{84, 14};
// Of the texts that rise over him: how near they come to the screen's edges, and how far above their place they begin.
constexpr float FROM_SIDE = 300, FROM_TOP = 500, BEGINNING = 285;

int32_t RoundsOf(const Unit& boss) {
  const auto count = boss.CreatureData() ? std::ssize(boss.CreatureData()->RoundDataList) : 1;
  return std::clamp<int32_t>(static_cast<int32_t>(count), 1, BattleRaidTopBarController::MOST_ROUNDS);
}

}  // namespace

void BattleRaidTopBarController::Describe(Engine::Fields& fields) {
  fields("_health", _health);
  fields("_rounds", _rounds, Engine::Count{MOST_ROUNDS});
  fields("_immune", _immune);
  fields("_banner", _banner);
}

void BattleRaidTopBarController::ArrangeTemplate() {
  GatherOverScreen(*this);
  Place(*_health, {0.5f, 1}, {-190, -196}, {HealthBar::WIDTH, HealthBar::HEIGHT});
  _health->Owner().LocalScale = {SCALE, SCALE, 1};
  for (size_t i = 0; i < _rounds.size(); ++i) {
    PlaceSurface(*_rounds[i], {}, ROUND_MARK, GREY);
    Place(*_rounds[i], {0.5f, 1}, {-448 + 96 * static_cast<float>(i), -28}, ROUND_MARK);
  }
  PlaceLabel(*_immune, {}, {600, 50}, 36);
  Place(*_immune, {0.5f, 1}, {-190, -300}, {600, 50});  // below his effects
  _immune->Colour = GOLD;
  PlaceLabel(*_banner, {}, {1000, 160}, 110);
  Place(*_banner, {0.5f, 0.72f}, {}, {1000, 160});
  _banner->IsRaycastTarget = false;
}

void BattleRaidTopBarController::OnEnabled() {
  using namespace EventDelegate;
  _immune->SetText(Localize("IDS_IMMUNE"));
  _listeners.Add(AddUnitToBoardTogetherStart, [this] {
    if (!MatchController::Instance().IsCatchingUp()) Announce(0);
  });
  _listeners.Add(UpdateUnitRound, [this](const std::vector<Ptr<UnitDescriptor>>&) {
    if (!_boss || _boss->CurrentRound < 1) return;
    _health->SetUnit(_boss);
    ShowRounds();
    Announce(_boss->CurrentRound);
  });
  _listeners.Add(FinishedCatchingUpEvent, this, &BattleRaidTopBarController::ShowRounds);
  SetBoss(nullptr);
  FireRaidTopBarInstantiated();
}

void BattleRaidTopBarController::OnFrame() {
  if (!MatchController::IsValid()) return;
  const Engine::Ref<Unit> boss = MatchController::Instance().GetBossUnit();
  if (boss.Get() != _boss.Get()) SetBoss(boss);
  SetShown(*_immune, _boss && !_boss->IsDead() && _health->ShownHp() < 1);
}

// What he loses is seen where he stands, and below his bar while the camera looks elsewhere.
void BattleRaidTopBarController::OnLateFrame() {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!_boss || !camera) return;
  Vector2 place = HealthBar::TEXTS;
  if (const Engine::Vector3 head = camera->WorldToView(HeadOf(*_boss)); IsInView(head)) {
    const Vector2 screen = RectOf(*this).Size();
    const float side = screen.X / 2 - FROM_SIDE;
    place = {std::clamp((head.X - 0.5f) * screen.X, -side, side),
             std::min((head.Y - 1) * screen.Y, -FROM_TOP) - BEGINNING};
    place = (place - RectOf(*_health).AnchoredPosition()) / SCALE;
  }
  RectOf(_health->Texts()).SetAnchoredPosition(place);
}

void BattleRaidTopBarController::SetBoss(const Engine::Ref<Unit>& boss) {
  _boss = boss;
  _health->SetUnit(boss);
  SetShown(*_health, bool(boss));
  ShowRounds();
}

// Those that are over are dark, the present one shines.
void BattleRaidTopBarController::ShowRounds() {
  const int32_t count = _boss ? RoundsOf(*_boss) : 1;
  for (int32_t round = 0; round < MOST_ROUNDS; ++round) {
    SetShown(*_rounds[round], count > 1 && round < count);
    if (!_boss) continue;
    const int32_t present = _boss->CurrentRound;
    MakeSurface(*_rounds[round], round < present ? NIGHT : round == present ? GOLD : OPPONENT);
  }
}

void BattleRaidTopBarController::Announce(int32_t round) {
  const MatchController& match = MatchController::Instance();
  const bool hasRounds = match.Settings.GameMode == GameMode::Raid;
  if (!hasRounds && round == 0) return;
  _announcement.Stop();
  _announcement = Start(ShowBanner(round, round > 0 && match.RaidHasMinions()));
}

Engine::Routine BattleRaidTopBarController::ShowBanner(int32_t round, bool hasMinions) {
  _banner->SetText(Localize("IDS_BATTLE_ROUND", {round + 1}));
  co_await Engine::Seconds(BANNER_SHOWN);
  if (hasMinions) {
    _banner->SetText("<size=60%>" + Localize("IDS_RAID_MINION_REVIVE") + "</size>");
    co_await Engine::Seconds(BANNER_SHOWN);
  }
  _banner->SetText("");
}

}  // namespace Zal
