#include "ui/tournaments/participation_bonus.h"

#include <algorithm>
#include <map>

#include "commands/tournaments/tournament_save.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "events/battle_tab_events.h"
#include "session/player/player_save.h"
#include "social/alliance/guild_provider.h"
#include "social/championship/alliance_championship_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 820, HEIGHT = 136, BAR = 28;
constexpr float SECONDS_OF_ONE = 0.4f, LONGEST = 3;

// By the tournament, how many he has seen counted.
struct SeenTakedowns {
  std::map<std::string, int64_t> ByTournament;
};

}  // namespace

void ParticipationBonus::Describe(Engine::Fields& fields) {
  fields("_description", _description);
  fields("_progressBar", _progressBar);
  fields("_icons", _icons);
}

void ParticipationBonus::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PutPart(_description->Owner(), {0, BAR / 2}, {WIDTH, HEIGHT - BAR});
  PutPart(_progressBar->Owner(), {0, -(HEIGHT - BAR) / 2}, {WIDTH - 80, BAR});
  PutPart(_icons->Owner(), {0, 300}, {10, 10});
  _icons->Target = _progressBar->Owner();
}

bool ParticipationBonus::IsOffered(const ITournamentEvent& tournament) {
  return tournament.CanGiveBonusPoint() && (!tournament.IsOver() || tournament.IsSubscribed()) &&
         AllianceChampionshipManager::GetActiveChampionship();
}

void ParticipationBonus::Show(const ITournamentEvent& tournament) {
  const bool isOffered = IsOffered(tournament);
  Owner().SetActive(isOffered);
  if (!isOffered) return;
  const TournamentSettings& settings = tournament.GetSettings();
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  _wanted = std::max<int64_t>(settings.NumberOfTakedowns, 1);
  _points = std::to_string(settings.AllianceBonusPoints * settings.AlliancePointsMultiplier);
  if (settings.AlliancePointsMultiplier > 1) _points = "<color=#F8D048>" + _points + "</color>";
  _isOver = tournament.IsOver();
  _isGiven = save.IsAllianceParticipationPointsGiven(tournament.TrackingId);
  const int64_t now = std::min(save.GetPlayerNumberOfTakedowns(tournament.TrackingId), _wanted);
  auto& seen = GetWorld().Get<SeenTakedowns>().ByTournament;
  const int64_t before = std::min(seen.try_emplace(tournament.TrackingId, now).first->second, now);
  seen[tournament.TrackingId] = now;
  if (_isFlying) return;
  if (before == now) return ShowCount(now);
  _isFlying = true;
  _icons->NumberOfItem = static_cast<int32_t>(std::min<int64_t>(now - before, 10));
  _icons->StartDataItemAnimation();
  const float seconds = std::min(SECONDS_OF_ONE * static_cast<float>(now - before), LONGEST);
  Start(Animate(seconds, Easing::Linear, [this, before, now, shown = before](float share) mutable {
    const int64_t count = before + static_cast<int64_t>(share * static_cast<float>(now - before));
    ShowCount(count);
    for (; shown < count; shown++) EventDelegate::FireParticipationBonusPointKickInEventEnded();
    if (share < 1) return;
    _isFlying = false;
    EventDelegate::FireParticipationBonusPointAnimationCollectFlowEnded();
  }));
}

void ParticipationBonus::OnDisabled() {
  StopRoutines();
  _isFlying = false;
}

void ParticipationBonus::ShowCount(int64_t count) {
  _progressBar->SetValueSilently(static_cast<float>(count) / static_cast<float>(_wanted));
  const bool isInAlliance = GuildProvider::IsValid() && GuildProvider::Instance().HasGuild();
  _description->SetText(
      _isGiven  ? Localize("IDS_CHAMPIONSHIP_REWARD_COLLECTED", {_points})
      : _isOver ? Localize(isInAlliance ? "IDS_CHAMPIONSHIP_END_NOBONUS" : "IDS_CHAMPIONSHIP_END")
      : count < _wanted
          ? Localize("IDS_CHAMPIONSHIP_REWARD_DEFEAT", {_wanted, _points, count})
          : Localize(isInAlliance ? "IDS_CHAMPIONSHIP_COMPLETE_BATTLE" : "IDS_CHAMPIONSHIP_REWARD_JOIN",
                     {_points}));
}

}  // namespace Zal
