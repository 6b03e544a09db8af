#include "ui/results/result_rank.h"

#include <algorithm>
#include <cmath>

#include "commands/framework/ask.h"
#include "commands/tournaments/tournament_messages.h"
#include "commands/tournaments/tournament_save.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/battle_result_events.h"
#include "events/battle_tab_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float TIME_TO_COUNT = 0.6f;  // in seconds
constexpr Colour MEDALS[] = {GOLD, Hex(0xDCE8F5), Hex(0xE0A070)};

// A battle that has begun before the end doesn't count any more once the ranks are known.
bool IsTooLate(const std::string& tournamentId) {
  const auto tournament = TournamentEventManager::IsValid()
                              ? TournamentEventManager::Instance().GetTournament(tournamentId)
                              : nullptr;
  return tournament && tournament->IsRankCalculationDone(NetworkTimer::GetServerTime());
}

}  // namespace

void ResultRank::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_label", _label);
  fields("_rank", _rank);
  fields("_change", _change);
}

void ResultRank::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, NIGHT);
  PlaceLabel(*_label, {-105, 0}, {150, 90}, 34);
  PlaceLabel(*_rank, {35, 0}, {150, 90}, 60);
  PlaceLabel(*_change, {140, 0}, {90, 90}, 36);
  GatherInPlace(*this, SIZE);
}

void ResultRank::Follow(const BattleResult& result) {
  _tournamentId = result.TournamentId;
  TournamentSave save = PlayerSave::Instance().Get<TournamentSave>();
  const bool isIn =
      save.IsSubscribedToTournament(_tournamentId) && !result.IsRecap && !IsTooLate(_tournamentId);
  SetShown(*this, isIn);
  if (!isIn) return;
  ShowRank(_before = _now = save.GetPlayerRank(_tournamentId));
  EventDelegate::FireShowRankEvent();
  if (result.Outcome == BattleOutcome::Victory || result.Outcome == BattleOutcome::Defeat) {
    const int64_t score = result.TrophiesBefore + result.TrophiesChange;
    _isHighScore = save.GetPlayerHighScore(_tournamentId) < score;
    if (_isHighScore) EventDelegate::FireShowHighScoreEvent();
    save.SetPlayerScore(_tournamentId, score);
    PlayerSave::Instance().Set(save);
  }
  TournamentEventManager::RefreshLeaderboard(_tournamentId);
  _listeners.Add(EventDelegate::TournamentLoaded, this, &ResultRank::OnRankKnown);
  Ask(GetTournament_Request()).Forget();
}

void ResultRank::ShowOpponent(const BattleResult& result) {
  SetShown(*this, false);
  const bool isRanked = !result.TournamentId.empty() && !result.IsRecap && result.OpponentId != 0;
  const auto tournament =
      isRanked ? TournamentEventManager::Instance().GetTournament(result.TournamentId) : nullptr;
  if (!tournament || !LeaderboardProvider::IsValid()) return;
  const auto ranking = LeaderboardProvider::Instance().Get(tournament->CurrentLeaderboardId);
  const auto show = [this, opponent = result.OpponentId](const Leaderboard& known) {
    const int32_t rank = known.GetEntry(opponent).Rank;
    if (rank < 1) return;
    SetShown(*this, true);
    ShowRank(rank);
  };
  show(*ranking);
  _listeners.Add(ranking->Refreshed, [show, ranking] { show(*ranking); });
}

void ResultRank::OnRankKnown() {
  _listeners.Clear();
  _now = PlayerSave::Instance().Get<TournamentSave>().GetPlayerRank(_tournamentId);
  const int64_t gain = _before - _now;
  if (_before < 1 || _now < 1 || gain == 0) return ShowRank(_now);
  _change->SetText((gain > 0 ? "+" : "") + std::to_string(gain));
  _change->Colour = gain > 0 ? Hex(0x9BE85A) : Hex(0xFF9A8A);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(gain > 0 ? "Sfx_Rank_Up" : "Sfx_Rank_Count"));
  _time = TIME_TO_COUNT;
}

void ResultRank::OnFrame() {
  if (_time <= 0) return;
  _time = std::max(_time - GetWorld().Clock.Delta(), 0.0f);
  const float left = _time / TIME_TO_COUNT;
  ShowRank(_now + std::lround(left * static_cast<float>(_before - _now)));
}

void ResultRank::ShowRank(int64_t rank) {
  _label->SetText(Localize("IDS_RESULT_RANK"));
  _rank->SetText(rank > 0 ? std::to_string(rank) : "–");
  _rank->Colour = rank > 0 && rank <= LAST_TOP_RANK ? MEDALS[rank - 1] : GREY;
}

int64_t ResultRank::NewTopRank() const {
  const bool isBetter = _before < 1 || _now < _before;
  return isBetter && _now > 0 && _now <= LAST_TOP_RANK ? _now : 0;
}

}  // namespace Zal
