// What players hear of others whom they look at: a short profile, and when they were last there.
#pragma once
#include "base/values/units_of_time.h"
#include "commands/creatures/creature.h"
#include "commands/creatures/creature_deck.h"
#include "commands/framework/messages.h"
#include "data/records/features/unlockable_data.h"

namespace Zal {

class ShortProfileInfo : public Engine::Object {
 public:
  // How long it is true enough.
  static constexpr int64_t EXPIRATION_DELAY = Orvex::MS_PER_HOUR;

  void Describe(Fields& fields) override;
  bool IsExpired(int64_t now) const { return TimeStamp + EXPIRATION_DELAY < now; }
  // The creatures with which he fights in the arena, in their order.
  std::vector<Ptr<Creature>> Team() const;
  bool IsFeatureUnlocked(Unlockable feature) const;

  int64_t AccountId = 0;
  int64_t Level = 0;
  int64_t FirstLoginTime = 0;
  int64_t PlayerTitleIndex = 0;  // below 1 for none
  int64_t Experience = 0;
  int64_t ExperienceToNextLevel = 0;            // 0 on the highest level
  std::vector<std::string> GrantedUnlockables;  // by their names
  std::vector<Ptr<Creature>> Creatures;
  std::vector<Ptr<CreatureDeck>> Decks;
  std::vector<std::string> RecentlyUnlockedBadges;  // GUIDs, the latest first

  // When the client got it, by the server's time. Doesn't travel.
  int64_t TimeStamp = 0;
};

class GetProfileInfo_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<ShortProfileInfo>> Profiles;
};
class GetProfileInfo_Request : public SfcRequestFor<GetProfileInfo_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> AccountIds;
};

class GetLastLogin_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  // By account, as text.
  OrvexNet::GameServerMap LastLogins;  // milliseconds since 1970
  OrvexNet::GameServerMap Languages;   // such as "en-US"
};
class GetLastLogin_Request : public SfcRequestFor<GetLastLogin_Response> {
 public:
  static constexpr size_t MOST = 50;
  void Describe(Fields& fields) override;
  std::vector<int64_t> AccountIds;
};

}  // namespace Zal
