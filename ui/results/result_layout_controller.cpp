#include "ui/results/result_layout_controller.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "battle/match/match_controller.h"
#include "commands/framework/command_ids.h"
#include "commands/rewards/resource_rewards.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_music_player.h"
#include "content/audio/global_sound_handler.h"
#include "content/audio/play_level_music.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/isle_node_data.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/label.h"
#include "engine/rendering/camera.h"
#include "events/audio_events.h"
#include "events/battle_result_events.h"
#include "events/campaign_events.h"
#include "events/challenge_events.h"
#include "events/command_events.h"
#include "events/session_events.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/navigation/navigation_controller.h"
#include "features/rewards/lists/reward_cell.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_order.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/emotes/emote_canvas.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/results/mode_rules.h"
#include "ui/results/result_texts.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float REWARD_WIDTH = 282;    // of a cell, with the gap beside it
constexpr float SHEET_HEIGHT = 0.48f;  // of the screen's
constexpr float SECONDS_BEFORE_POINTS = 0.5f, SECONDS_OF_POINT = 0.28f;
constexpr float SECONDS_OF_TITLE = 0.45f;  // until it is in its place
constexpr size_t MOST_COMPANIONS = 3;

struct Look {
  const char *Title, *Music;
  Engine::Colour TitleColour, Background;
};

const Look& LookOf(BattleOutcome outcome) {
  static const Look LOOKS[] = {
      {"IDS_BATTLE_WON", "Music_Victory", GOLD, Hex(0x3F86C8)},
      {"IDS_BATTLE_LOST", "Music_Defeat", Hex(0xFFB0A3), Hex(0x6E3B50)},
      {"IDS_BATTLE_DRAWN", "Music_Draw", Hex(0xDCE8F5), Hex(0x55708E)},
      {"IDS_TIME_OUT", "Music_Draw", Hex(0xDCE8F5), Hex(0x55708E)},
  };
  return LOOKS[static_cast<size_t>(outcome)];
}

}  // namespace

// --- Its parts

void ResultLayoutController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_confetti", _confetti);
  fields("_sheet", _sheet);
  fields("_title", _title);
  fields("_playerScore", _playerScore);
  fields("_opponentScore", _opponentScore);
  fields("_opponents", _opponents);
  fields("_team", _team);
  fields("_trophies", _trophies);
  fields("_rank", _rank);
  fields("_opponentRank", _opponentRank);
  fields("_alliance", _alliance);
  fields("_mission", _mission);
  fields("_description", _description);
  fields("_boss", _boss);
  fields("_companions", _companions, Engine::Count{MOST_COMPANIONS});
  fields("_progress", _progress);
  fields("_rewardsTitle", _rewardsTitle);
  fields("_rewards", _rewards);
  fields("_continueButton", _continueButton);
  fields("_retryButton", _retryButton);
  fields("_topRankTemplate", _topRankTemplate);
}

void ResultLayoutController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  RectOf(*_confetti).Stretch();
  PlaceLabel(*_title, {}, {1040, 220}, 180);
  Place(*_title, {0.5f, 0.915f}, {}, {1040, 220});
  Place(*_playerScore, {0.5f, 0.825f}, {-250, 0}, ResultScore::SIZE);
  Place(*_opponentScore, {0.5f, 0.825f}, {250, 0}, ResultScore::SIZE);
  // From here on, all lies on the sheet at the foot of the screen. A team's cards reach over its edge.
  PlaceSurface(*_sheet, {}, {}, Hex(0x16294A, 0.94f));
  RectOf(*_sheet).SetAnchors({0, 0}, {1, SHEET_HEIGHT});
  RectOf(*_sheet).SetOffsetMin({-20, -40});
  RectOf(*_sheet).SetOffsetMax({20, 0});
  Place(*_team, {0.5f, 0.42f}, {}, ResultTeamInfo::SIZE);
  constexpr float ABOVE_TEAM = ResultTeamInfo::HEIGHT_OF_CARDS + ResultOpponents::SIZE.Y + 40;
  Place(*_opponents, {0.5f, 0.42f}, {0, ABOVE_TEAM}, ResultOpponents::SIZE);
  Place(*_trophies, {0.5f, 0.445f}, {}, ResultTrophies::SIZE);
  Place(*_rank, {0.5f, 0.445f}, {325, 0}, ResultRank::SIZE);
  Place(*_opponentRank, {0.5f, 0.825f}, {250, -130}, ResultRank::SIZE);
  Place(*_alliance, {0.5f, 0.53f}, {}, ResultAlliance::SIZE);
  Place(*_mission, {0.5f, 0.4f}, {}, ResultMission::SIZE);
  PlaceLabel(*_description, {}, {960, 150}, 42);
  Place(*_description, {0.5f, 0.38f}, {}, {960, 150});
  Place(*_boss, {0.5f, 0.38f}, {-400, 0}, {150, 150});
  for (size_t i = 0; i < _companions.size(); i++)
    Place(*_companions[i], {0.5f, 0.38f}, {300 + 92 * static_cast<float>(i), -16}, {92, 92});
  Place(*_progress, {0.5f, 0.415f}, {}, {BattleProgressPanel::WIDTH, BattleProgressPanel::HEIGHT});
  PlaceLabel(*_rewardsTitle, {}, {960, 70}, 48);
  Place(*_rewardsTitle, {0.5f, 0.32f}, {}, {960, 70});
  PutPart(*_rewards, {}, {1000, 380});
  RectOf(*_rewards).SetAnchors({0.5f, 0.3f}, {0.5f, 0.3f});
  RectOf(*_rewards).SetPivot({0.5f, 1});
  Place(*_continueButton, {0.5f, 0.075f}, {}, {620, 160});
  Place(*_retryButton, {0.5f, 0.075f}, {-250, 0}, {460, 160});
}

void ResultLayoutController::OnEnabled() {
  EventDelegate::OnRequestToStopLevelMusic();
  _listeners.Add(EventDelegate::InitializeVictoryScreen, this, &ResultLayoutController::Initialize);
  _listeners.Add(_continueButton->Clicked, this, &ResultLayoutController::Continue);
  _listeners.Add(_retryButton->Clicked, this, &ResultLayoutController::Retry);
  _listeners.Add(_team->Left, this, &ResultLayoutController::LeaveTo);
  _listeners.Add(_team->VoteMissed, [this] { SetShown(*_continueButton, true); });
  _listeners.Add(_progress->AnimationEnded, &EventDelegate::FireChallengeProgressionResultShownEvent);
}

// Of a result that the player had missed, the server hears here that he has seen it; of others, when he leaves the battle.
void ResultLayoutController::OnDisabled() {
  _open = {};
  // What comes next may have a music of its own already.
  if (GlobalMusicPlayer::IsValid() && _music && GlobalMusicPlayer::Instance().IsPlaying(_music))
    GlobalMusicPlayer::Instance().StopMusic(1);
  // While the line was broken, the server may have told of this battle, too.
  Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo = nullptr;
  if (!std::exchange(_result.IsRecap, false) || EventDelegate::IsGameClosing()) return;
  // Who has taken a friend's challenge is on his way to a battle, whose mode stays.
  if (MatchController::IsValid() && IsAt(GameState::MainMenu)) MatchController::Instance().Settings.Reset();
  EventDelegate::OnExecuteDefaultCommand(CommandIds::READ_MATCH_END);
}

// --- What it shows

void ResultLayoutController::Initialize(const Ptr<Parameters>& result, int32_t playerPoints,
                                        int32_t opponentPoints) {
  _result = BattleResult(*result);
  const Look& look = LookOf(_result.Outcome);
  ShowArena(look.Background);
  ShowTitle(Localize(look.Title), look.TitleColour);
  PlayMusic(look.Music);
  if (_result.Outcome == BattleOutcome::Victory) _confetti->Fall();
  ShowScore(playerPoints, opponentPoints);
  if (_result.Campaign) _result.Campaign->MarkNewSince(PlayerSave::Instance().Get<CampaignProgression>());
  _mission->Show(_result);
  if (_mission->Owner().IsActive()) Start(TellWhenMissionIsShown());
  _shownCrests = _result.CrestsBefore();
  if (_result.CrestsNow() > _shownCrests) Start(CountCrests());
  ShowDescription();
  PlaceDescription();
  ShowChallenge();
  ShowBoss();
  ShowRewards();
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  _open = OpenPanel(nullptr, [this] { GoBack(); });
  if (!_result.IsRecap) KeepProgress();
  ShowRetry();
  if (_result.IsRecap) return;
  EmoteCanvas::AddToResult(Owner());
}

// A quiet piece follows the jingle, until the player goes on.
void ResultLayoutController::PlayMusic(const char* jingle) {
  _music = MakeMusic("Music_Result");
  _music->Volume = 0.7f;
  const auto goOn = [self = Engine::Ref(*this)] {
    if (self && self->IsActiveAndEnabled()) GlobalMusicPlayer::Instance().PlayMusic(self->_music, 1);
  };
  if (AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(jingle), goOn) == 0) goOn();
}

void ResultLayoutController::ShowArena(const Engine::Colour& background) {
  const bool isThere = !_result.IsRecap && Engine::Camera::Main(GetWorld());
  _background->Colour = background.WithAlpha(isThere ? 0.14f : 1);
}

// It falls into its place.
void ResultLayoutController::ShowTitle(const std::string& text, const Engine::Colour& colour) {
  constexpr float LARGER = 1.6f;
  _title->SetText(text);
  _title->Colour = colour;
  Start(Animate(SECONDS_OF_TITLE, Easing::BackEaseOut, [this](float share) {
    const float scale = 1 + LARGER * (1 - share);
    _title->Owner().LocalScale = {scale, scale, 1};
    _title->SetAlpha(std::clamp(share, 0.0f, 1.0f));
  }));
}

Engine::Routine ResultLayoutController::TellWhenMissionIsShown() {
  co_await Engine::Seconds(SECONDS_OF_TITLE);
  EventDelegate::FireResultAnimationIsDone();
}

void ResultLayoutController::ShowScore(int32_t playerPoints, int32_t opponentPoints) {
  const bool hasScore = ModeRules::Of(_result.Mode).HasScore;
  // Who has given up at once leaves nothing to count.
  const bool hasPoints = hasScore && playerPoints + opponentPoints > 0;
  SetShown(*_playerScore, hasPoints);
  SetShown(*_opponentScore, hasPoints);
  SetShown(*_team, !hasScore);
  if (!hasScore) _team->Show(_result);
  SetShown(*_continueButton, !_team->IsVoting());
  const std::string& opponent = _result.OpponentName;
  _playerScore->Show(Localize("IDS_BATTLE_YOU"), playerPoints, ALLY);
  _opponentScore->Show(opponent.empty() ? Localize("IDS_OPPONENT_NAME") : opponent, opponentPoints,
                       BattleParts::OPPONENT);
  SetShown(*_trophies, _result.TrophiesBefore != 0 || _result.TrophiesChange != 0);
  const float points = hasPoints ? static_cast<float>(playerPoints + opponentPoints) : 0;
  _trophies->Show(_result, SECONDS_BEFORE_POINTS + SECONDS_OF_POINT * points);
  if (_trophies->Owner().IsActive()) EventDelegate::FireShowTrophyEvent();
  if (hasPoints) Start(CountPoints());
  _opponents->Show(_result);
  _opponentRank->ShowOpponent(_result);
  _rank->Follow(_result);
  _alliance->Show(_result);
  // Side by side, or one alone in the middle.
  RectOf(*_trophies).SetAnchoredPosition({_rank->Owner().IsActive() ? -200.0f : 0, 0});
  RectOf(*_rank).SetAnchoredPosition({_trophies->Owner().IsActive() ? 325.0f : 0, 0});
}

Engine::Routine ResultLayoutController::CountPoints() {
  co_await Engine::Seconds(SECONDS_BEFORE_POINTS);
  while (_playerScore->ShowNextPoint()) {
    EventDelegate::FireShowNextPlayerPointEvent();
    co_await Engine::Seconds(SECONDS_OF_POINT);
  }
  while (_opponentScore->ShowNextPoint()) {
    EventDelegate::FireShowNextOpponentPointEvent();
    co_await Engine::Seconds(SECONDS_OF_POINT);
  }
  EventDelegate::FireVictoryPointShownEvent();
}

Engine::Routine ResultLayoutController::CountCrests() {
  constexpr float SECONDS = 1;
  co_await Engine::Seconds(SECONDS_BEFORE_POINTS);
  Start(Animate(SECONDS, Easing::Linear, [this](float share) {
    const auto won = static_cast<float>(_result.CrestsNow() - _result.CrestsBefore());
    _shownCrests = _result.CrestsBefore() + std::lround(share * won);
    ShowDescription();
  }));
}

void ResultLayoutController::ShowDescription() {
  _description->SetText(DescribeResult(_result, {.Crests = _shownCrests,
                                                 .IsHighScore = _rank->IsHighScore(),
                                                 .HasMission = _mission->Owner().IsActive()}));
}

// Below what takes the usual place of these words, or at the winner's feet when a mission does.
void ResultLayoutController::PlaceDescription() {
  const float height = _mission->Owner().IsActive() ? 0.505f
                       : _team->IsVoting()          ? 0.25f
                       : _team->Owner().IsActive()  ? 0.37f
                                                    : 0.38f;
  for (Engine::SceneObject* const part : {&_description->Owner(), &_boss->Owner()})
    RectOf(*part).SetAnchors({0.5f, height}, {0.5f, height});
  RectOf(*_description).SetAnchoredPosition({});
  RectOf(*_boss).SetAnchoredPosition({-400, 0});
}

// First as it was before the battle, then what has changed.
void ResultLayoutController::ShowChallenge() {
  const auto challenge = _result.Challenge
                             ? DataManager::Instance().GetPVEChallenge(_result.Challenge->ChallengeDataGuid)
                             : nullptr;
  SetShown(*_progress, bool(challenge));
  if (!challenge) return;
  // Between the panel and the rewards.
  Place(*_description, {0.5f, 0.335f}, {}, {960, 60});
  const bool isWon = _result.Outcome == BattleOutcome::Victory;
  const int64_t wins = _result.Challenge->WinCounter, losses = _result.Challenge->LossCounter;
  _progress->InitPanel(std::max<int64_t>(wins - isWon, 0), std::max<int64_t>(losses - !isWon, 0), *challenge);
  _progress->EnableRewardPreview(false);
  EventDelegate::FirePlayRewardChallengeSound(BattleProgressSound::UiDeploy);
  EventDelegate::FireShowChallengeProgressionEvent(challenge, _result.Challenge, _result.Outcome);
  if (isWon) {
    _progress->TriggerWin(wins);
  } else {
    _progress->TriggerLoss(losses);
  }
}

void ResultLayoutController::ShowBoss() {
  const auto raid = RaidOf(_result);
  if (raid) EventDelegate::FireShowRaidBossTeam(raid);
  const auto boss = raid ? raid->GetBossStaticData() : nullptr;
  const bool isShown = boss && _result.Outcome == BattleOutcome::Victory;
  SetShown(*_boss, isShown);
  for (size_t i = 0; i < _companions.size(); i++) {
    const bool isThere = isShown && i + 1 < raid->AiPlayers.size() && raid->AiPlayers[i + 1].Creature;
    const auto species = isThere ? raid->AiPlayers[i + 1].Creature->GetCreatureStaticData() : nullptr;
    SetShown(*_companions[i], bool(species));
    if (species) _companions[i]->ShowCreature(*species);
  }
  if (!isShown) return;
  _boss->ShowCreature(*boss);
  Place(*_description, {0.5f, 0.38f}, {-35, 0}, {560, 150});  // between them
}

// What the place of a tour or an isle pays, whether the player has had it before or not.
void ResultLayoutController::TellRewardsOfPlace() const {
  if (_result.Tour)
    EventDelegate::FireShowTourRewardEvent(_result.Tour->IsRewardCollected, _result.Tour->BattleNodeRewards);
  if (!_result.Isle) return;
  std::vector<Ptr<IRewardItem>> items;
  const auto node = DataLink<IsleNodeData>(_result.Isle->IOTNodeGuid).GetNoWarning().As<FightIsleNodeData>();
  for (const auto& reward : node ? node->RewardList : decltype(node->RewardList)())
    if (reward && reward->RewardItem) items.push_back(reward->RewardItem);
  EventDelegate::FireShowResultRewardItemEvent(false, items);
}

void ResultLayoutController::ShowRewards() {
  if (_result.Outcome == BattleOutcome::Victory) TellRewardsOfPlace();
  // What is shown later opens nothing any more: he reads what he had from it.
  const Reward::Rewards rewards = _result.IsRecap ? Reward::ToFlatAndConcatenateConcreteList(_result.Rewards)
                                                  : UnpackLists(_result.Rewards);
  PrepareRewards("IDS_BATTLE_REWARDS", rewards.size());
  if (!rewards.empty()) EventDelegate::FireShowRewardEvent();
  for (const Ptr<Reward>& reward : rewards) {
    RewardCell& cell = Engine::Instantiate(Engine::Template<RewardCell>(), &*_rewards);
    cell.Show(*reward);
    const bool isHeldBack = reward.As<ResourceReward>() && reward->GetRewardAmount() < 1;
    if (isHeldBack) cell.ShowHeldBack(Localize("IDS_RESULT_DAY_LIMIT"));
  }
  if (!rewards.empty()) EventDelegate::FireRewardShownEvent();
  const auto former = FormerRewards();
  if (rewards.empty() && !former.empty()) {
    const size_t count = AddRewardCells(*_rewards, former, {.IsPast = true}).size();  // one may hold several
    PrepareRewards("IDS_RESULT_REWARDS_COLLECTED", count);
    _rewards->Add<Engine::CanvasGroup>().Alpha = 0.5f;
  }
  // The main menu adds them to what the player has, and shows once more only what is special.
  const Reward::Rewards toCollect = _result.RewardsToCollect();
  if (toCollect.empty()) return;
  RewardCollectController::Instance().QueueRewards(toCollect, "BattleReward", {.WasListed = true});
  _result.Campaign ? EventDelegate::FireQueueCampaignMissionResult()
                   : EventDelegate::FireQueueResultRewardsEvent(!_result.Challenge);
}

std::vector<Ptr<IRewardItem>> ResultLayoutController::FormerRewards() const {
  const bool isWonAgain =
      _result.Tour && _result.Tour->IsRewardCollected && _result.Outcome == BattleOutcome::Victory;
  if (!isWonAgain) return _mission->FormerRewards();
  std::vector<Ptr<IRewardItem>> items;
  for (const std::string& guid : _result.Tour->BattleNodeRewards) {
    const auto reward = DataLink<RewardData>(guid).GetNoWarning();
    for (const RewardItemValue& item : reward ? reward->GetRewardPreview() : std::vector<RewardItemValue>())
      items.push_back(New<RewardItemValue>(item));
  }
  return items;
}

// Who has nobody left is offered what he can do when he comes back to the tour.
bool ResultLayoutController::CanRetryTour() const {
  if (!_result.Tour || _result.Outcome == BattleOutcome::Victory || !TourHelper::IsTourActive()) return false;
  const bool canFight = TourHelper::CountAvailable() > 0 || TourHelper::HasRevivableCreature();
  TourManager::Instance().LastCreatureDied = !canFight;
  return canFight;
}

bool ResultLayoutController::CanRetryIsle() const {
  if (!_result.Isle || _result.Isle->IsWinner) return false;
  return std::ranges::any_of(std::array{false, true}, [this](bool isHard) {
    const Isle isle = Isle::Find(isHard);
    return isle.IsThere() && isle.Guid() == _result.Isle->IsleGuid && isle.CountTickets() > 0;
  });
}

void ResultLayoutController::ShowRetry() {
  const bool canRetry = _result.Isle ? CanRetryIsle() : CanRetryTour();
  SetShown(*_retryButton, canRetry);
  if (!canRetry) return;
  SetLabel(*_retryButton, Localize("IDS_RETRY"));
  Place(*_continueButton, {0.5f, 0.075f}, {250, 0}, {460, 160});
}

void ResultLayoutController::Retry() {
  if (_isLeaving) return;
  if (_result.Tour) TourManager::Instance().RetryIndex = _result.Tour->NodeIndex;
  if (_result.Isle && !_result.IsRecap) IsleOfTrialManager::Instance().RetryLast();
  Leave();
  if (_result.IsRecap && _isLeaving) RetryMissed();
}

void ResultLayoutController::RetryMissed() const {
  if (_result.Isle) return IsleOfTrialManager::Instance().RetryMissed(*_result.Isle);
  Navigation_Persistent_Datas::Instance().BattleModeSubMenuToOpen = GameModeSubMenu::Tour;
  if (ScrollRectSnap::IsValid())
    ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::BATTLE_INDEX, "TourTabStart");
}

void ResultLayoutController::PrepareRewards(const char* title, size_t count) {
  SetShown(*_rewardsTitle, count > 0);
  _rewardsTitle->SetText(Localize(title));
  // Up to five fit side by side.
  constexpr float WIDTH = 930;
  const size_t rows = count > 5 ? 2 : 1, columns = std::max<size_t>((count + rows - 1) / rows, 1);
  const float width = REWARD_WIDTH * static_cast<float>(columns);
  RectOf(*_rewards).SetSize({width, 340});
  const float scale = std::min(WIDTH / width, rows > 1 ? 0.62f : 1.0f);
  _rewards->LocalScale = Engine::Vector3(1, 1, 1) * std::min(scale, 1.0f);
}

// The map and the campaign show at once what the battle has changed.
void ResultLayoutController::KeepProgress() const {
  PlayerSave& save = PlayerSave::Instance();
  if (_result.Challenge)
    save.PVEChallengeProgressions[_result.Challenge->TrackingEventId] = _result.Challenge;
  if (_result.Tour) TourManager::Instance().UpdateTourProgress(*_result.Tour);
  if (_result.Isle) IsleOfTrialManager::Instance().UpdateProgress(*_result.Isle);
  if (!_result.Campaign) return;
  const auto former = New<CampaignProgression>(save.Get<CampaignProgression>());
  save.Set(*_result.Campaign);
  EventDelegate::FireCampaignProgressionReceivedEvent(former, _result.Campaign);
}

// --- The way back

void ResultLayoutController::Continue() {
  const bool hasWon = _result.Outcome == BattleOutcome::Victory;
  const int64_t rank = hasWon ? _rank->NewTopRank() : 0;
  if (rank == 0 || _isLeaving) return Leave();
  SetShown(*_continueButton, false);
  ResultTopRank& celebration = Engine::Instantiate(_topRankTemplate, &Owner());
  celebration.Show(rank, _result);
  EventDelegate::FireShowTopRankEvent();
  _listeners.Add(celebration.CloseButton->Clicked, this, &ResultLayoutController::Leave);
  _open = OpenPanel(nullptr, [this] { Leave(); });
}

void ResultLayoutController::LeaveTo(bool isRetrying) {
  if (_isLeaving || UIManager::Instance().IsInputsAllBlocked()) return;
  _isLeaving = true;
  if (_result.IsRecap)
    return GameStateController::Instance().SceneController().UnloadScene(Owner().GetScene().Name());
  if (_result.Isle && IsleOfTrialManager::IsActive()) return IsleOfTrialManager::Instance().Enter();
  NavigationController& navigation = NavigationController::Instance();
  if (ModeRules::Of(_result.Mode).BeginsOnMap) {
    navigation.BackToRadar(isRetrying);
  } else {
    // Who was led back into his battle after a new start hasn't been at its map yet.
    if (_result.Tour || _result.Campaign) {
      Navigation_Persistent_Datas::Instance().BattleModeSubMenuToOpen =
          _result.Tour ? GameModeSubMenu::Tour : GameModeSubMenu::Campaign;
    }
    navigation.BackToBattleMenu();
  }
  // Nobody says anything more to those who fought here.
  if (!isRetrying && MatchController::IsValid()) MatchController::Instance().ResetSavedIdsResultScreen();
}

}  // namespace Zal
