// Something that wants the player's attention, such as a gift to collect. Features file it with
// CallToActionHelper, and the badges of its category (call_to_action_notification.h) show that it is there.
#pragma once
#include <compare>
#include <cstdint>
#include <string>

#include "engine/fields/fields.h"

namespace Zal {

struct CallToActionId {
  // Badges are set up with these numbers.
  enum IdType : int32_t {
    Undef = 0,
    Store = 1,
    MessageCenter = 2,
    Roster = 3,  // the button that opens the collection; its tabs have the categories that end so
    Battle = 4,
    NewsCenter = 5,
    SeasonalTournament = 6,
    ClaimableAchievement = 7,
    Friend = 8,
    Guild = 9,
    Chat = 10,
    DailyMissions = 11,
    Challenges = 12,
    GuildDonation = 13,
    GuildJoinRequest = 14,
    GuildMissions = 15,
    SharedSanctuary = 16,
    CampaignMission = 17,  // with the chapter's GUID
    CampaignAlert = 18,
    LiveopsTournament = 20,
    ChampionshipReward = 21,
    EmoteRoster = 22,
    CreatureRoster = 23,
    WeeklyDnaRequest = 24,
    NewsCenter2 = 25,
    Referral = 26,
    WelcomeBackFreeItemToCollect = 27,
    WelcomeBackReturnerPass = 28,
    SkinRoster = 29,
    LobbyChatMessages = 30,
    MissionV2Tab = 31,
    MissionV2BattlePassButton = 32,
    BattlePassTab = 33,
    BattlePassReward = 34,
    BattlePassPaidTrack = 35,
    CreatureTracker = 36,
    Recycle = 37,
    ClaimableGuildDonation = 38,
    ExpeditionDrone = 39,
    CampaignPlayReminder = 40,
    PvpPlayReminder = 41,
    CommunityEventRewardReady = 42,
    Ftci = 43,
    DailyGift = 44,
    LoginCalendar = 45,
    GrowthGuide = 46
  };

  CallToActionId(IdType id = Undef, std::string payload = "") : Id(id), Payload(std::move(payload)) {}
  bool operator==(const CallToActionId&) const = default;
  void Describe(Engine::Fields& fields);

  IdType Id;
  std::string Payload;  // tells things within a category apart
};

struct CallToAction {
  // Whether it goes when the player presses what the badge is on; otherwise only the feature removes it.
  enum class InteractionType { Clear, Nothing };
  // Badges show one that is there: special things first, then what can be collected, then calls to action.
  enum class LevelType { None, Collectable, CallToAction, Special, Info };

  CallToActionId Id;
  InteractionType ClearFlag = InteractionType::Nothing;
  LevelType Level = LevelType::None;
  std::string Message;
  std::string Key;  // under which it was filed
};

}  // namespace Zal
