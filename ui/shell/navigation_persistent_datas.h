// Where the next screens open: chosen by the screen that the player leaves, read by those that he comes to.
// It lasts until the game ends or begins anew. Main thread only.
#pragma once
#include "battle/forward.h"
#include "core/singleton/singleton.h"
#include "data/records/battles/game_mode.h"
#include "engine/core/ptr.h"
#include "events/sanctuary_access.h"

namespace Zal {

// --- The tabs of the screens that can be opened on one of them
enum class PlayerInfoTab : int32_t { None, Settings, PlayerLevel, NewsCenter2, Mail, Achievements };
enum class SocialTab : int32_t { None, Friendlist, Referral, Alliance };
enum class GameModeSubMenu : int32_t { None, Campaign, PvpBattles, Tour };
enum class CollectibleTeamTab : int32_t { None, MyTeam, MySkins, MyEmotes, Recycling };
enum class LegacyIconBadgeTab : int32_t { None, Legacy, Badge };
enum class BattlePassTab : int32_t { None, BattlePass, Mission };
enum class CommunityEventsTab : int32_t { None, Event };

// The pages of the main menu, from left to right.
struct MainMenuIndexes {
  static constexpr int32_t STORE_INDEX = 0, ROSTER_INDEX = 1, MAP_INDEX = 2, BATTLE_INDEX = 3,
                           SOCIAL_INDEX = 4;
};

// Where the main menu opens after a battle. None leaves it where it opens by itself, and so does BattleReplay, which then shows
// the last battle again.
enum class EndOfCombatState : int32_t { None, BattleMenu, BattleReplay, Radar, Social, FriendlyChallenge };

class Navigation_Persistent_Datas : public Singleton<Navigation_Persistent_Datas> {
 public:
  PlayerInfoTab PlayerInfoTabToOpen = PlayerInfoTab::PlayerLevel;
  SocialTab SocialTabToOpen = SocialTab::None;
  PlayerInfoTab MailNewsTabToOpen = PlayerInfoTab::Mail;  // chosen last
  GameModeSubMenu BattleModeSubMenuToOpen = GameModeSubMenu::PvpBattles;
  CollectibleTeamTab CollectibleTeamTabToOpen = CollectibleTeamTab::MyTeam;
  LegacyIconBadgeTab ChangePlayerIconTabToOpen = LegacyIconBadgeTab::None;
  BattlePassTab BattlePassTabToOpen = BattlePassTab::None;
  CommunityEventsTab CommunityEventsTabToOpen = CommunityEventsTab::None;
  // When the latest event of the news began, in seconds since 1970, and whether that was after the player last
  // looked at them.
  int64_t LatestNews = 0;
  bool LastVisitNewsTabChanged() const;

  SanctuaryAccessType EndOfSanctuaryState = SanctuaryAccessType::None;
  Zal::EndOfCombatState EndOfCombatState = Zal::EndOfCombatState::None;
  // Back to where battles of this mode begin. A mode without such a place is logged, and changes nothing.
  void SetEndOfCombatState(GameMode mode);
  // Of a match that ended while the player was away, until he has seen its result. May be none.
  Engine::Ptr<MatchUpdate_MatchEnded> MatchEndedRecapInfo;
  // Of the last match, until the daily incubator has shown them.
  int32_t VictoryPoints = 0;
};

}  // namespace Zal
