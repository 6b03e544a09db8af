// Follows the match that the game server resolves, from the first message to the reset after its end, and answers
// everybody's questions about it. There is one for the whole run of the game; between matches it is idle.
//
// The server's messages reach it as events. It loads the battle, tells the server when the player is ready, and
// then hands the match updates that have arrived to the playback, every frame. The phases of the match change as
// the player sees them, not as they arrive.
//
// match_sides.h has the questions about who takes part. match_controller.cpp has the life of a match, match_setup.cpp and
// match_end.cpp its beginning and its end, match_replay.cpp how it is seen again; match_units.cpp answers the questions about
// units. Main thread only.
#pragma once
#include <map>
#include <memory>

#include "battle/match/match_sides.h"
#include "battle/model/game_mode_settings.h"
#include "core/singleton/component_singleton.h"
#include "data/records/battles/pve_battle_data.h"
#include "engine/scene/ref.h"

namespace Zal {

class BattleAssetFactory;
class ClientEvent;
class FrameSequencer;
class IntendedAction;
class MatchLoader;
class MatchPhases;
class MatchRecovery;
class ReplayInfos;
class ReplayManager;
class UnitManager;

using Engine::Ref;

class MatchController : public ComponentSingleton<MatchController>, public MatchSides {
 public:
  enum class ReadingMode : int32_t { Battle, Replay };
  // Pending: the server has been told, and hasn't confirmed it.
  enum class PlayerStatus : int32_t { NotReady, Pending, Ready };
  using Bag = Ptr<Parameters>;

  MatchController();
  ~MatchController() override;

  GameModeSettings Settings;

  // --- What the match is about. What its mode doesn't have may be left from an earlier match.
  std::string EventId;  // of a tournament, a season or a brawl
  std::string PreviousEventId;
  std::string PveChallengeId;
  std::string IsleId;
  std::string IotNodeId;
  bool IsSuddenDeath = false;  // of a tournament: the first point decides
  Ptr<IPveBattleData> PVEBattleData;
  Ptr<Zal::CampaignMissionData> CampaignMissionData;
  Ptr<Zal::RaidData> RaidData;
  std::vector<Ptr<MatchResultUnit>> PlayerUnitListForRaid;

  // --- The player of this client
  int64_t MySeatId = 0;
  int64_t FirstOpponentAccountId = 0;
  PlayerStatus PlayerIsReady = PlayerStatus::NotReady;
  bool PlayerHasSentJoinRequest = false;
  bool IsJoiningMessageReceived = false;
  bool PlayerChooseFightAI = false;
  // Of the players, by account, from the answer to CREATE_MATCH; else none. The computer has no trophies.
  Ptr<OrvexNet::GameServerMap> Trophies;
  int32_t SelectedUnitId = 0;
  void SelectUnit(int32_t unitId);

  // --- Kept for the screens after the match
  std::string MatchIdResultScreen;
  int64_t OpponentAccountIdResultScreen = 0;
  Sides AllAccountIdResultScreen;
  std::map<int64_t, Ptr<MatchPlayer>> EmoteMatchPlayers;
  std::map<int64_t, int64_t> PlayersGuildTotalScores;  // by account, for the face-off before it
  void ResetSavedIdsResultScreen();
  void FillEmoteMatchPlayers();
  // The account was on the player's side in the match that these screens show.
  bool EmoteIsInMyTeam(int64_t accountId) const;

  // --- Its life
  // The server has let the player in: the match is loaded, or goes on where it is on the screen already.
  void Join(const Ptr<MatchData>& match);
  // Between matches, or when one is given up. What the screens after the match need stays.
  void ResetMatchValues();
  void ResetEventId();
  // The match on the screen has ended meanwhile: plays it to its end.
  void CatchUpEndedMatch() { _playToEnd = bool(_loader); }
  // The server has given it up: the player is told, and led out.
  void CallOff();
  // The result waits until the boss of a raid has fallen, for some seconds at most.
  void MatchEndParametersReady(const Bag& result);
  bool RaidEndOfMatchReady = false;

  // --- The match
  const MatchDatas& Datas() const { return _data; }
  const std::string& MatchId() const { return _data.MatchId; }
  void SetMatchId(const std::string& matchId) { _data.MatchId = matchId; }
  const std::string& MatchLoopUUID() const { return _data.MatchLoopUUID; }
  void SetAccountsIdInTheMatch(Sides sides);
  MatchPhase CurrentPhase() const;
  bool IsMatchStarted() const { return _data.IsMatchStarted(); }
  // In milliseconds of server time; -1 before the match has started.
  int64_t GetMatchStartTime() const;
  int64_t GetMatchCurrentTime() const;
  int64_t ConvertFrameNumberToTimeStamp(uint32_t frameNumber) const;
  // The playback shows at once what happened before this client came, or came back.
  bool IsCatchingUp() const { return _catchupUntilFrameNumber >= 1 || _playToEnd; }
  bool IsRejoining() const { return _isRejoining; }
  ReadingMode SelectedReadingMode() const { return _readingMode; }
  bool IsMyTurntoPlay() const;
  // How many creatures of the others must fall for the side to win.
  int32_t GetPointsNeeded(int32_t teamIndex) const;
  bool IsShowFaceOff() const { return Settings.IsShowFaceOff(_data.MatchAccounts); }
  // No answer to the action follows in its creature's turn.
  bool IsLastActionInCreatureTurn(const IntendedAction& action) const;
  int32_t CurrentTurn = 0;
  int32_t AddTurn() { return ++CurrentTurn; }

  // --- Units. What the unit manager knows of them, it answers itself: Units().GetUnit(id).
  UnitManager& Units() const { return *_unitManager; }
  Ref<Unit> GetUnit(int32_t unitId) const;
  std::vector<Ref<Unit>> GetUnitsOnBoard() const;
  Ref<Unit> GetUnitOnBoardForPlayerSeatId(int64_t playerSeatId) const;
  Ref<Unit> GetAliveUnitOnBoard(int64_t playerSeatId) const;
  // The seat's unit of a species.
  Ref<Unit> GetUnitDescriptor(const CreatureStaticData& creature, int64_t playerSeatId) const;
  int32_t GetUnitTeamIndex(int32_t unitId) const;
  Ref<Unit> GetSelectedUnit() const { return GetUnit(SelectedUnitId); }
  int64_t GetSelectedUnitPlayerSeatId() const;
  bool IsMyUnit(const Ref<Unit>& unit) const;
  // Another unit of the player's side in the same row; -1 for none.
  int32_t GetUnitOnSameLineIndex(int32_t unitId) const;
  bool AllMyUnitsAreDead() const;
  // Also after it has left the board.
  Ref<Unit> GetBossUnit() const;
  bool IsInRaidWithBoss() const { return Settings.IsBossMode() && GetBossUnit(); }
  int32_t CurrentBossRound() const;
  bool RaidHasMinions() const;

  // --- What the players chose, by turn and seat
  std::map<int32_t, std::map<int64_t, int32_t>> AbilityIndexPerSeatId;
  void SetAbilityIndexForPlayerSeat(int32_t abilityIndex, int64_t playerSeatId);
  bool HasCreatureChosenAbility(const Unit& unit) const;
  // Nothing is left to choose for it in this turn.
  bool IsPlanned(const Unit& unit) const;
  void ResetChosenAction();
  // Its abilities of revenge are in their other form in this turn.
  bool IsOnRevenge(int64_t playerSeatId) const;
  // What each ability would do if it were chosen now: by target, then by AbilityPreview::GetAbilityMatchId.
  std::map<int32_t, std::map<int32_t, Ptr<AbilityPreview>>> AbilityPreviewPerTargetUnitId;

  // --- The pieces of the mode, by the keys of BattleGameMode
  BattleAssetFactory& GameModeAssetFactory() const { return *_assets; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void ListenToMatch();
  void ListenToPlayers();
  void LoadBattle();
  bool IsReadyToPlay();
  void PlayUpdates();
  void PlayFrames();
  void FinishRejoining();
  void UpdateFrameNumber();

  // A battle that the player sees again
  void PrepareReplay(const ReplayInfos& replay);
  void PlayReplay();
  void SkipThinking();

  // At its beginning. The first of these comes before it is loaded.
  void InitMatchState(const MatchData& matchData);
  void SyncMatchState(const MatchData& matchData);
  void ReadSubject(const MatchData& matchData);
  void LoadCreatures();
  void OnMatchCreated(const Parameters& created);
  void CreateTeams();
  void OnMatchStarted(const Parameters& started);
  void AnalyzeDecks() const;
  void OnPlayerConnected(const Parameters& connected);
  void OnProfiles(const std::vector<Ptr<OrvexNet::GameServerMap>>& profiles) const;
  Engine::Routine KeepAlive();

  // At its end
  void OnMatchEnded(const Bag& result);
  void ProcessMatchEnded(const Bag& result);
  void TrackBattleEnd(const Parameters& result) const;
  void ShowResult();
  Engine::Routine ShowResultLater();

  mutable Ref<Unit> _bossUnit;                // the last one that there was
  std::map<int64_t, int32_t> _turnOnRevenge;  // by seat
  ReadingMode _readingMode = ReadingMode::Battle;

  std::vector<Ptr<MatchUpdate>> _matchUpdates;  // that are still to be played
  std::vector<Ptr<ClientEvent>> _clientEvents;
  int64_t _lastMatchUpdateIdProcessed = 0;
  int64_t _lastClientEventIdProcessed = 0;
  uint32_t _newestFrame = 0;  // of an update that has come
  int64_t _lastFrameNumberProcessed = -1;
  int64_t _catchupUntilFrameNumber = -1;
  bool _canPlayFrames = true;
  bool _playToEnd = false;  // the match has ended, but not yet for the player
  bool _isRejoining = false;
  bool _isOver = false;  // the next frame resets the match
  Bag _result;           // that waits for the boss
  bool _isResultShown = false;

  std::unique_ptr<MatchPhases> _phases;
  std::unique_ptr<MatchRecovery> _recovery;
  std::unique_ptr<UnitManager> _unitManager;
  std::unique_ptr<FrameSequencer> _frameSequencer;
  std::unique_ptr<BattleAssetFactory> _assets;
  std::unique_ptr<ReplayManager> _replays;
  std::unique_ptr<MatchLoader> _loader;  // while there is a battle
  Engine::RoutineHandle _keepAlive;
};

}  // namespace Zal
