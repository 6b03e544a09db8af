// The screen on which the player waits for an opponent, and what finds him one. It searches, asks the server for the
// match, and begins anew when none comes of it. In the arenas, the computer steps in for players with few trophies; others
// may choose it after a while.
#pragma once
#include "core/params/parameters.h"
#include "engine/interface/button.h"
#include "engine/interface/slider.h"
#include "events/awaited_push.h"
#include "features/matchmaking/match_making_client.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/images/arena_backdrop.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

enum class StrategyType : int32_t { NormalPvP, Tournament, Brawl, FriendlyBattle, Ai };

// What a search is started with, all of it optional.
struct SearchParameters {
  static constexpr Key<int64_t> SCORE = "vms";  // to match by
  // For a battle among friends
  static constexpr Key<int64_t> OWN_ACCOUNT = "id", FRIEND = "fid";
  static constexpr Key<bool> WAS_ASKED = "isfbr";  // by the friend
  static constexpr Key<std::string> FRIEND_NAME = "fname";
};

class MatchMakingMain : public Engine::Component {
 public:
  static constexpr const char* SCENE = "MatchMaking";
  // How long the server may take to make the match.
  static constexpr float MATCH_CREATION_SECONDS = 15;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void StartMatchMaking(const Ptr<Parameters>& parameters);
  void RestartStrategy(StrategyType strategy);
  // Back to the battle page, or to where he was when he met a friend.
  void OnManualCancel();

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnPauseChanged(bool isPaused) override;
  void OnQuit() override { BreakOff(); }

  // --- The search
  StrategyType StrategyOfMode() const;
  FindMatchParameters SearchOf(StrategyType strategy) const;
  void Terminate();
  // Not by the player.
  void BreakOff();
  void ReportStart();
  void ReportEnd(const char* result);
  Engine::Routine Search();
  void LookForOpponent();
  bool IsComputerNext() const;
  void HandleMatchNotFound();

  // --- The match
  void CreateMatch(int64_t opponent, const std::string& loopAccessToken);
  Engine::Routine WaitForMatch();
  void TryResumeMatch(const std::string& matchId);
  void AskForMatch();
  void OnMatchResumed(bool isInProgress);

  // --- The screen
  void ShowArena();
  void OfferComputer();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<ArenaBackdrop> _arena;
  Engine::Ref<Engine::Text> _title, _arenaName, _waitingText, _tip, _computerTimer;
  Engine::Ref<PreviewImageLoader> _tipPicture;
  Engine::Ref<Engine::Slider> _computerBar;  // empties until then
  Engine::Ref<Engine::Button> _startComputerButton, _cancelButton;

  Ptr<Parameters> _parameters;
  StrategyType _strategy = StrategyType::NormalPvP;
  bool _isRunning = false;
  int32_t _timesSearched = 0;  // for the friend who has asked him
  bool _isMatchRequested = false;
  bool _asksForMatch = false;      // whether the server has one with the player in it
  AwaitedPush _call;               // into the match that has been made
  bool _isComputerChosen = false;  // by the player himself
  double _startTime = 0;
  std::string _reportedSearch;  // until its end is reported, too
  double _reportedSince = 0;
  int64_t _reportedRange = 0;  // how far below his own score he has looked last
  double _computerComes = -1;  // when the player may choose the computer; -1 for never
  Engine::RoutineHandle _search, _creation;
};

}  // namespace Zal
