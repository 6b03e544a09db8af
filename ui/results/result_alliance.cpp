#include "ui/results/result_alliance.h"

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "features/tournaments/tournament_event_manager.h"
#include "social/alliance/guild_provider.h"
#include "social/championship/alliance_championship_manager.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float DELAY = 0.6f, TIME_TO_COUNT = 3;  // in seconds

// None when the battle has nothing to do with one.
AllianceChampionshipManager::Championship ChampionshipOf(const BattleResult& result) {
  if (result.TournamentId.empty() || result.IsRecap || !AllianceChampionshipManager::IsValid())
    return nullptr;
  const auto tournament = TournamentEventManager::Instance().GetTournament(result.TournamentId);
  const bool counts = tournament && tournament->GetSettings().AlliancePointsMultiplier > 0;
  if (!counts && result.AlliancePoints < 1) return nullptr;
  // It may have ended meanwhile.
  const auto own = AllianceChampionshipManager::Find(result.ChampionshipId);
  return own ? own : AllianceChampionshipManager::GetActiveChampionship();
}

}  // namespace

void ResultAlliance::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_label", _label);
  fields("_total", _total);
  fields("_change", _change);
}

void ResultAlliance::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, NIGHT);
  PlaceLabel(*_label, {-150, 0}, {480, 80}, 34);
  PlaceLabel(*_total, {190, 0}, {180, 80}, 48);
  PlaceLabel(*_change, {335, 0}, {130, 80}, 44);
  GatherInPlace(*this, SIZE);
}

void ResultAlliance::Show(const BattleResult& result) {
  const auto championship = ChampionshipOf(result);
  SetShown(*this, bool(championship));
  if (!championship) return;
  const bool hasGuild = GuildProvider::IsValid() && GuildProvider::Instance().HasGuild();
  if (championship->IsChampionshipOver(NetworkTimer::GetServerTime()))
    return Explain("IDS_CHAMPIONSHIP_OVER");
  if (!hasGuild) return Explain("IDS_SUGGESTED_ALLIANCES");
  if (result.AlliancePoints < 1) return Explain("IDS_NO_HIGH_SCORE");
  AllianceChampionshipManager& championships = AllianceChampionshipManager::Instance();
  const int64_t id = championship->CurrentLeaderboardId;
  const auto* const standing = championships.FindStanding(id);
  const int64_t before = standing ? standing->Points.SubmittedScore : 0;
  _label->SetText(Localize("IDS_CHAMPIONSHIP_CONTRIBUTION"));
  _change->SetText("+" + std::to_string(result.AlliancePoints));
  _change->Colour = Hex(0x9BE85A);
  // Whoever hasn't looked at the championship yet hears the sum there.
  SetShown(*_total, bool(standing));
  _total->SetText(std::to_string(before));
  if (standing) Start(CountUp(before, before + result.AlliancePoints));
  championships.RefreshStanding(id, true);
}

void ResultAlliance::Explain(const char* why) {
  SetShown(*_total, false);
  SetShown(*_change, false);
  PlaceLabel(*_label, {}, {SIZE.X - 40, 80}, 34);
  _label->SetText(Localize(why));
}

Engine::Routine ResultAlliance::CountUp(int64_t from, int64_t to) {
  co_await Engine::Seconds(DELAY);
  Start(Animate(TIME_TO_COUNT, Easing::Linear, [this, from, to](float share) {
    const int64_t shown = from + static_cast<int64_t>(share * static_cast<float>(to - from));
    _total->SetText(std::to_string(shown));
    _sound.Follow(shown);
  }));
}

}  // namespace Zal
