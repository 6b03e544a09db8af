// Passes on what records ask to the folders that know (game_answers.h).
#pragma once
#include "session/player/game_answers.h"

namespace Zal {

class AnsweredGame : public RunningGame {
 public:
  int64_t AccountId() const override { return AskFolders<&RunningGame::AccountId>(); }
  bool HasActiveSubscription() const override { return AskFolders<&RunningGame::HasActiveSubscription>(); }
  std::string LocalizedPrice(const std::string& productId) const override {
    return AskFolders<&RunningGame::LocalizedPrice>(productId);
  }
  bool IsProductAvailable(const std::string& productId) const override {
    return AskFolders<&RunningGame::IsProductAvailable>(productId);
  }
  bool CanMakePurchases() const override { return AskFolders<&RunningGame::CanMakePurchases>(); }
  bool IsBrawlStarted() const override { return AskFolders<&RunningGame::IsBrawlStarted>(); }
  bool AreSkinsSwitchedOff() const override { return AskFolders<&RunningGame::AreSkinsSwitchedOff>(); }
  bool AreReleaseDatesSwitchedOff() const override {
    return AskFolders<&RunningGame::AreReleaseDatesSwitchedOff>();
  }
  bool IsSwitchedOff(std::string_view part) const override {
    return AskFolders<&RunningGame::IsSwitchedOff>(part);
  }
  bool IsChild() const override { return AskFolders<&RunningGame::IsChild>(); }
  bool IsSubscribedToEliteArena() const override {
    return AskFolders<&RunningGame::IsSubscribedToEliteArena>();
  }
  bool IsInSanctuary(const std::string& speciesGuid) const override {
    return AskFolders<&RunningGame::IsInSanctuary>(speciesGuid);
  }
  int32_t EvolveDnaDiscount(const CreatureStaticData& species) const override {
    return AskFolders<&RunningGame::EvolveDnaDiscount>(species);
  }
  std::optional<TimePeriodInGeo> MostActivePeriod(const CreatureStaticData& species) const override {
    return AskFolders<&RunningGame::MostActivePeriod>(species);
  }
  int32_t SeedOfToday() const override { return AskFolders<&RunningGame::SeedOfToday>(); }
  bool IsPlayedWithoutGps() const override { return AskFolders<&RunningGame::IsPlayedWithoutGps>(); }
  int32_t LongRangeCellLevel() const override { return AskFolders<&RunningGame::LongRangeCellLevel>(); }
  int32_t MonthSince1970() const override { return AskFolders<&RunningGame::MonthSince1970>(); }
  void ResetPlayableLocations() const override { return AskFolders<&RunningGame::ResetPlayableLocations>(); }
  std::optional<std::vector<Engine::Ptr<CreatureStaticData>>> RequiredCreaturesOfEvent() const override {
    return AskFolders<&RunningGame::RequiredCreaturesOfEvent>();
  }
  DayMoment CurrentDayMoment() const override { return AskFolders<&RunningGame::CurrentDayMoment>(); }
  Orvex::DateTime TimeOfDay() const override { return AskFolders<&RunningGame::TimeOfDay>(); }
  bool IsTutorialComplete() const override { return AskFolders<&RunningGame::IsTutorialComplete>(); }
  bool IsBattlePassRunning() const override { return AskFolders<&RunningGame::IsBattlePassRunning>(); }
  bool IsChapterCleared(const std::string& chapterGuid) const override {
    return AskFolders<&RunningGame::IsChapterCleared>(chapterGuid);
  }
  bool IsAchievementUnlocked(const std::string& achievementGuid) const override {
    return AskFolders<&RunningGame::IsAchievementUnlocked>(achievementGuid);
  }
  std::string DroneModeGuid() const override { return AskFolders<&RunningGame::DroneModeGuid>(); }
  std::string NameOfEvent(const std::string& trackingId) const override {
    return AskFolders<&RunningGame::NameOfEvent>(trackingId);
  }
  Engine::Ptr<TournamentRules> RulesOfTournament(const std::string& trackingId) const override {
    return AskFolders<&RunningGame::RulesOfTournament>(trackingId);
  }
  int64_t RaidWins(const std::string& raidId) const override {
    return AskFolders<&RunningGame::RaidWins>(raidId);
  }
  std::optional<int32_t> TeamSizeInMatch() const override {
    return AskFolders<&RunningGame::TeamSizeInMatch>();
  }
  Engine::Ptr<IConstraint> MakeConstraint(const Engine::Ptr<ConstraintBaseData>& data) const override {
    return AskFolders<&RunningGame::MakeConstraint>(data);
  }
  std::string DescribeAbility(const AbilityStaticData& ability, float attack, float health) const override {
    return AskFolders<&RunningGame::DescribeAbility>(ability, attack, health);
  }
  void OpenIncubatorPreview(const Engine::Ptr<RewardData>& incubator) const override {
    return AskFolders<&RunningGame::OpenIncubatorPreview>(incubator);
  }
  void ShowPopup(std::string_view popupId, const Engine::Ptr<Parameters>& parameters) const override {
    return AskFolders<&RunningGame::ShowPopup>(popupId, parameters);
  }
  bool GoesToCampaignUnasked() const override { return AskFolders<&RunningGame::GoesToCampaignUnasked>(); }
};

}  // namespace Zal
