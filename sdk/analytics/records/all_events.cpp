/*
 * Finds the Avro schema text of an event from the event's number. SchemasOf turns a list of event
 * types into a map from SCHEMA_ID to the text that AvroSchemaOf gives for the type, and
 * FindAvroSchema builds that map once and then searches it. The map holds pointers to the texts,
 * not copies.
 */
#include "sdk/analytics/records/all_events.h"

#include "sdk/analytics/records/account_events.h"
#include "sdk/analytics/records/ad_events.h"
#include "sdk/analytics/records/app_events.h"
#include "sdk/analytics/records/avro_schema.h"
#include "sdk/analytics/records/game_events.h"
#include "sdk/analytics/records/group_events.h"
#include "sdk/analytics/records/item_events.h"
#include "sdk/analytics/records/purchase_events.h"
#include "sdk/analytics/records/social_events.h"
#include "sdk/analytics/records/test_events.h"

namespace Kestova::Analytics {

namespace {

using Schemas = std::map<int32_t, const std::string*>;

// Makes one map entry per type, so a type without a SCHEMA_ID doesn't compile here. If two types
// had the same number, std::map would keep the one listed first.
template <class... Events>
Schemas SchemasOf() {
  return {{Events::SCHEMA_ID, &AvroSchemaOf<Events>()}...};
}

}  // namespace

const std::string* FindAvroSchema(int32_t schemaId) {
  // Being static, the map is filled on the first call, for the whole list and whatever number was
  // asked. An event has to be in this list to be found.
  static const Schemas schemas = SchemasOf<
      AbTestGroup, AdClick, AdImpression, AdProcess, AdjustEvent, AgeGateResult, AnalyticsClientError, AppAd,
      AppBackgrounded, AppError, AppForegroundedAndInit, AppInit, AppPopup, AppSettings,
      AppleAdTrackingTransparency, AppleSkAdNetwork, AppleSubscriptionNotification, ChatSession,
      ClubGiftRequestLifecycle, ClubLifecycle, Compliance, ConsentManagement, CrmActionComplete,
      CrmActionStart, CrmTriggerCheck, DeepLink, GameCustom, GameInteraction, GameLogin, GameLowPerformance,
      GameProgress, GameRate, GameTutorial, GoogleSubscription, GroupsAssigned, Inbox, Install, ItemAction,
      NetworkProbe, OpenPush, PlayerAuthentication, PvpFinalResult, PvpJoinGroup, PvpMigrate, PvpReward,
      PvpUpdateScore, QzvidFlow, RoundEnd, RoundStart, SendPush, SocialConnect, TestEvent, Transaction,
      UniversalDecoder, UpiGameplayEpisode, UpiInventory, UpiManage, UpiPvpPlayer, Webhook>();
  const auto found = schemas.find(schemaId);
  return found == schemas.end() ? nullptr : found->second;
}

}  // namespace Kestova::Analytics
