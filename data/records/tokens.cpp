#include "data/records/tokens.h"

#include "data/framework/asset_properties.h"
#include "data/framework/content.h"
#include "data/framework/live_ops_links.h"
#include "data/framework/type_tokens.h"

namespace Zal {

namespace {

bool Register() {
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
  return true;
}

}  // namespace

// Once, since a server in the same process may be reading already.
void RegisterAllRecords() { [[maybe_unused]] static const bool ARE_REGISTERED = Register(); }

}  // namespace Zal
