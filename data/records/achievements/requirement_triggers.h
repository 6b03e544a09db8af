// The game events after which the progress of a requirement may change, by the GUIDs that larger
// servers know them by. Letters keep their case.
#pragma once
#include <string_view>

namespace Zal {

// Only a holder for constants; nobody needs an object of it. Static constexpr members are
// implicitly inline, so the header can be included in many places without a second definition.
// Requirements name a trigger in GetKind, and several may share one.
struct RequirementTriggers {
  static constexpr std::string_view ActivateIncubator = "B15BD091-C31E-4CD7-8DD3-408AA2DE78BE";
  // Written in small letters, unlike its neighbours. Comparing string views respects case, so
  // bringing the values into one style would make them differ from what the servers use.
  static constexpr std::string_view AlliancePointsCollected = "64dde818-087d-4317-9d13-bdc9c35218d0";
  static constexpr std::string_view ArenaChanged = "E422BFF7-49D6-491E-9158-FD6DA739590A";
  // Shared by both campaign requirements, the deprecated one and the one that counts chapters.
  static constexpr std::string_view CampaignProgression = "24A8D64E-E032-4C86-9869-A97F2C668707";
  static constexpr std::string_view CollectBattlePassExperience = "A7C4A103-4B61-48F1-9F94-ED5C95178C19";
  static constexpr std::string_view CollectDna = "DC367A5F-64CA-4364-9699-7147CEB33794";
  // The later of two expedition events: SendExpeditionDrone belongs to the requirement for
  // sending, this one to that for collecting DNA.
  static constexpr std::string_view CollectExpeditionDroneDna = "EA953889-A9DF-4C39-88F9-86BF7A5D6974";
  static constexpr std::string_view CollectibleReceived = "2432CC2C-02EF-4817-A857-C1025F084E4F";
  static constexpr std::string_view CollectingIncubator = "98F51AF5-55E3-4998-8617-1FB1E35520A0";
  static constexpr std::string_view CollectMissionV2BonusReward = "C0C69D07-982C-401C-A84F-B437422F05C2";
  // Not to be confused with CompleteBattlePass below: this one is for single nodes, that one for
  // the pass, and each has its own requirement.
  static constexpr std::string_view CompleteBattlePassNodes = "9A0A13A4-93E9-4C14-B15B-9531AF142E36";
  static constexpr std::string_view CompleteBattlePass = "A4D1DCB5-6E43-41F0-AE75-EBF741A8FEDF";
  static constexpr std::string_view CompleteGGMissionForTheDay = "633B768A-D864-42CE-A0FC-98F94F96D628";
  static constexpr std::string_view CompleteMissionV2 = "D13368DF-B7C2-412A-B62E-C47A04B51B82";
  static constexpr std::string_view ContributeToAllianceMission = "D200ADF7-F7F5-4EFA-9EB6-8DA6989525E6";
  static constexpr std::string_view CreatureCreated = "502F1D69-4134-4E42-8B74-6D39C32DAD15";
  static constexpr std::string_view CreatureDiscovered = "6D29607B-D4E1-4C32-AE85-5D9946621E34";
  static constexpr std::string_view CreatureEvolved = "0291C1CF-B1C4-41BF-B115-C50E3D555B5E";
  static constexpr std::string_view DailyLogin = "AD22F96A-447E-4C8C-BB5C-31B310198651";
  static constexpr std::string_view EmotesUses = "E3500D4D-D381-4FE1-ADB0-07DD456401EF";
  // Shared by the requirements for darts, high scores, scores and sessions, so the end of one
  // session can move all four kinds at once.
  static constexpr std::string_view EndDroneSession = "ca9a0044-425e-4074-87c2-e4ee3d1f5852";
  static constexpr std::string_view EndMatch = "e9564dea-516b-45a8-85e2-a9b02c223968";
  // Only says when to look again. Whether the tutorial is complete is then asked of the running
  // game, as with the level after PlayerLevelUp.
  static constexpr std::string_view FTUEComplete = "D67D4B8D-F617-46E5-B46A-1B1A7D211531";
  static constexpr std::string_view FuseDna = "221CBA42-033C-4D54-9380-B51937886F9A";
  static constexpr std::string_view GiveDonation = "948445AC-E2B8-47FC-8231-69A7CD57E707";
  static constexpr std::string_view HaveBoostOnCreature = "80BB6074-CE3D-4E3B-8CDE-FDC3C860F57A";
  static constexpr std::string_view HaveCreatureInTeam = "EFF536E0-6F67-4AE0-8F4D-95BDFCC4D988";
  static constexpr std::string_view JoinGuild = "004FC930-F68F-4556-A22B-98DA0303037B";
  static constexpr std::string_view PlaceSanctuaryCreatures = "9E95B74D-2CE7-4F6C-9320-AC01D758B8C3";
  static constexpr std::string_view PlayerLevelUp = "bb6b8a20-e612-4268-ae8a-d2bfcdda25e7";
  static constexpr std::string_view ReferredFriendProgress = "379A8BEC-ACC5-43B5-9FF8-B4815BD7890C";
  static constexpr std::string_view RequestDonation = "E838A0BD-F36B-490A-B5D8-61CD26C85BD9";
  static constexpr std::string_view RerollMissionV2 = "FEAA0A84-EA3E-4075-A090-12DD2A59BB20";
  static constexpr std::string_view ResourceTransformation = "acb340d7-6ca0-478e-90bc-e0dcd010fcbd";
  static constexpr std::string_view ScentsUsed = "957F0354-C1B2-4558-9875-62F5634C70E0";
  static constexpr std::string_view SendExpeditionDrone = "950E241B-FA82-46A7-9A09-8849031EA234";
  static constexpr std::string_view SpeedupIncubator = "DE62252B-6316-4CE6-A1F2-3295F72B8AE1";
  static constexpr std::string_view StartBootstrap = "BF90EC53-B394-4F6D-8F61-3055A0C8E6F4";
  static constexpr std::string_view SupplyDropCollected = "C3DDB972-EE42-4BBE-A6D3-01CA13E9F527";
  // Used by ReachMissionV2StreakRequirement, whose name doesn't match the trigger's, so a search
  // for one won't find the other.
  static constexpr std::string_view UpdateMissionV2Streak = "0E0A9667-22D7-4AD5-A520-8D3552771008";
  static constexpr std::string_view WinTrophies = "FA75210D-1C2A-4E8B-B6C3-DD5B283B55F3";
};

}  // namespace Zal
