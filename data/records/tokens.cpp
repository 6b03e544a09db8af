#include "data/records/tokens.h"

#include "data/framework/asset_properties.h"
#include "data/framework/content.h"
#include "data/framework/live_ops_links.h"
#include "data/framework/type_tokens.h"

namespace Zal {

void RegisterAllRecords() {
  TypeTokens& tokens = TypeTokens::Instance();
  RegisterContentTypes(tokens);
  RegisterDatabaseRecords(tokens);
  RegisterAbilityRecords(tokens);
  RegisterAchievementRecords(tokens);
  RegisterBattleRecords(tokens);
  RegisterConfigurationRecords(tokens);
  RegisterCreatureRecords(tokens);
  RegisterEventRecords(tokens);
  RegisterFeatureRecords(tokens);
  RegisterMapRecords(tokens);
  RegisterResourceRecords(tokens);
  RegisterSettingsRecords(tokens);
  RegisterSocialRecords(tokens);
  RegisterStoreRecords(tokens);
  RegisterTutorialRecords(tokens);
  RegisterLiveOpsLinks();
}

}  // namespace Zal
