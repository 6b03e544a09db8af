// What records ask of the running game: facts about the player and the present match. The session gives the
// game's answers; without one, records answer as for a new player outside a match. Main thread only; a server's
// threads ask about players of their own (own_data.h).
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/values/time.h"
#include "engine/core/ptr.h"

namespace Zal {

class IConstraint;
class Parameters;
struct AbilityStaticData;
struct ConstraintBaseData;
struct CreatureStaticData;
struct ICreature;
struct RewardData;
struct TournamentRules;
enum class TimePeriodInGeo;

enum class DayMoment { Dawn, Day, Dusk, Night };

class RunningGame {
 public:
  virtual ~RunningGame() = default;

  // 0 before the login.
  virtual int64_t AccountId() const { return 0; }
  virtual int32_t PlayerLevel() const { return 1; }
  virtual int64_t ResourceAmount(int32_t /*typeId*/) const { return 0; }
  virtual bool HasActiveSubscription() const { return false; }
  // Whether the player has a collectible, or a creature of a species, by its GUID.
  virtual bool OwnsCollectible(const std::string& /*guid*/) const { return false; }
  virtual bool OwnsCreature(const std::string& /*speciesGuid*/) const { return false; }

  // What the store knows of products for real money: the price as players of this country read it, empty when
  // the product is unknown.
  virtual std::string LocalizedPrice(const std::string& /*productId*/) const { return ""; }
  virtual bool IsProductAvailable(const std::string& /*productId*/) const { return false; }
  virtual bool CanMakePurchases() const { return false; }

  // In milliseconds since 1970, as the server counts them.
  virtual int64_t ServerTime() const;
  // The skin that the player chose for a species of theirs; none for the usual look, or without such a
  // creature.
  virtual std::string ChosenSkin(const CreatureStaticData& /*species*/) const { return ""; }
  // A match of four against four, in which rows and columns count, has started.
  virtual bool IsBrawlStarted() const { return false; }
  // Parts of the game that the server can switch off while it runs.
  virtual bool AreSkinsSwitchedOff() const { return false; }
  virtual bool AreReleaseDatesSwitchedOff() const { return false; }
  // The same for a part that the server names, such as "gpsless_raid".
  virtual bool IsSwitchedOff(std::string_view /*part*/) const { return false; }

  // By the age that the player gave.
  virtual bool IsChild() const { return false; }
  virtual int64_t HighestTrophies() const { return 0; }
  // In the running season; the rank is 0 for players without one.
  virtual int64_t CurrentTrophies() const { return 0; }
  virtual int64_t SeasonalRank() const { return 0; }
  // The player takes part in the season's elite arena, or did and has not collected its rewards.
  virtual bool IsSubscribedToEliteArena() const { return false; }
  // The highest arena whose rewards the player was granted.
  virtual int32_t UnlockedRewardArena() const { return 0; }
  virtual int32_t CreaturesInMainDeck() const { return 0; }
  // The player's creature of a species, discovered or owned; none for a species that the player doesn't know.
  virtual Engine::Ptr<ICreature> FindCreature(const CreatureStaticData& /*species*/) const { return nullptr; }
  // The player's creature of a species fights for him in battles of players, or with friends.
  virtual bool IsInTeam(const std::string& /*speciesGuid*/) const { return false; }
  virtual bool IsInSanctuary(const std::string& /*speciesGuid*/) const { return false; }
  // How much less DNA the next levels of a species take at the moment, in percent.
  virtual int32_t EvolveDnaDiscount(const CreatureStaticData& /*species*/) const { return 0; }
  // When a species is mostly to be met where the player is; none when that isn't known.
  virtual std::optional<TimePeriodInGeo> MostActivePeriod(const CreatureStaticData& /*species*/) const {
    return std::nullopt;
  }
  // A number that is the same for a whole game day.
  virtual int32_t SeedOfToday() const { return 0; }
  virtual bool IsPlayedWithoutGps() const { return false; }
  // The level of the map's large cells, in which creatures are seen from far away.
  virtual int32_t LongRangeCellLevel() const { return 13; }
  // Months since January 1970, which is 1; each begins on its first Monday.
  virtual int32_t MonthSince1970() const { return 1; }
  // Forgets the places that the map keeps on the device.
  virtual void ResetPlayableLocations() const {}
  // The creatures that a running event puts forward to new players; nothing without such an event.
  virtual std::optional<std::vector<Engine::Ptr<CreatureStaticData>>> RequiredCreaturesOfEvent() const {
    return std::nullopt;
  }

  // The part of the day where the player is, and the time there. The hours between midnight and sunrise
  // belong to the day before.
  virtual DayMoment CurrentDayMoment() const { return DayMoment::Day; }
  virtual Orvex::DateTime TimeOfDay() const;

  virtual bool IsTutorialComplete() const { return false; }
  // A battle pass can be advanced: one runs, and not only for its rewards to be collected.
  virtual bool IsBattlePassRunning() const { return false; }
  virtual bool IsChapterCleared(const std::string& /*chapterGuid*/) const { return false; }
  // The player can make progress with an achievement, or has done so.
  virtual bool IsAchievementUnlocked(const std::string& /*achievementGuid*/) const { return false; }
  virtual int32_t FinishedDroneGames() const { return 0; }
  // The record with the rules for the tutorial's drones.
  virtual std::string DroneModeGuid() const { return ""; }

  // What players call a running live event, by its tracking id. No folder answers it, so the name is always empty.
  virtual std::string NameOfEvent(const std::string& /*trackingId*/) const { return ""; }
  // The rules of a tournament that isn't over, by the same id; or none.
  virtual Engine::Ptr<TournamentRules> RulesOfTournament(const std::string& /*trackingId*/) const {
    return nullptr;
  }
  // How often the player won a raid, by its id of the day.
  virtual int64_t RaidWins(const std::string& /*raidId*/) const { return 0; }
  // How many creatures the player brought to the running match; none without one.
  virtual std::optional<int32_t> TeamSizeInMatch() const { return std::nullopt; }
  // A new creature for a battle, of a species and a level.
  virtual Engine::Ptr<ICreature> NewCreature(const std::string& /*speciesGuid*/, int32_t /*level*/) const {
    return nullptr;
  }
  // What judges creatures by a constraint's record.
  virtual Engine::Ptr<IConstraint> MakeConstraint(const Engine::Ptr<ConstraintBaseData>& /*data*/) const {
    return nullptr;
  }
  // An ability in the player's language, with its numbers for a creature of this attack and health.
  virtual std::string DescribeAbility(const AbilityStaticData& /*ability*/, float /*attack*/,
                                      float /*health*/) const {
    return "";
  }
  // Shows what an incubator holds, without a way to buy it.
  virtual void OpenIncubatorPreview(const Engine::Ptr<RewardData>& /*incubator*/) const {}
  virtual void ShowPopup(std::string_view /*popupId*/, const Engine::Ptr<Parameters>& /*parameters*/) const {}

  // The player doesn't want to be asked before an objective leads to the campaign.
  virtual bool GoesToCampaignUnasked() const { return false; }
  // How often the player bought a special offer, by the tracking id of its event.
  virtual int64_t SpecialOfferPurchases(const std::string& /*trackingId*/) const { return 0; }

  static RunningGame& Current();
  // The game must outlive its use; none brings back the answers for a new player.
  static void SetCurrent(RunningGame* game);
};

}  // namespace Zal
