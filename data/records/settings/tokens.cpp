/*
 * Gives the settings records the short names by which authored data refers to their types. A text
 * such as {"$type": "TpsGpTierTphy, x"} picks the C++ type through its token, so the tokens are
 * part of the data format: after a change here, data written with the old token no longer matches.
 */
#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/settings/brawl_config_data.h"
#include "data/records/settings/font_style_data.h"
#include "data/records/settings/game_mode_static_data.h"
#include "data/records/settings/game_settings_configuration.h"
#include "data/records/settings/geoloc_arena_data.h"
#include "data/records/settings/global_creature_visual_data.h"
#include "data/records/settings/gps_less_data.h"
#include "data/records/settings/hybrid_creation_configuration.h"
#include "data/records/settings/in_app_event_configuration.h"
#include "data/records/settings/inventory_slots.h"
#include "data/records/settings/loading_tips_data.h"
#include "data/records/settings/minimal_font_data.h"
#include "data/records/settings/notification_manager_config.h"
#include "data/records/settings/omega_global_config.h"
#include "data/records/settings/rate_this_app_config.h"
#include "data/records/settings/server_corrections.h"
#include "data/records/settings/tracking_configuration.h"
#include "data/records/settings/welcome_back_config_data.h"

namespace Zal {

void RegisterSettingsRecords(TypeTokens& tokens) {
  // The one type of server_corrections.h in this list. ListOf asks TypeTokens for its name
  // whenever it writes a refund.
  tokens.Add<AepReset2PurchaseToRefund>("AepRP2R");
  tokens.Add<BrawlConfigData>("BwCfg");
  tokens.Add<FontStyleConfig>("FtStCg");
  tokens.Add<FontStyleConfigData>("FtStCgDa");
  tokens.Add<FontStyleData>("FtStDa");
  tokens.Add<FontStyleDataWrapper>("FtStDaWr");
  tokens.Add<FontStyleEntry>("FtStEn");
  tokens.Add<FontStyleObjectData>("FtStObDa");
  tokens.Add<FontStyleObjectDataWrapper>("FtStObWr");
  tokens.Add<GameModeStaticData>("GaMoStDa");
  tokens.Add<GameModeStaticDataWrapper>("GaMoStDaWr");
  tokens.Add<GameSettingsConfiguration>("GaSeCo");
  tokens.Add<GeolocArenaData>("GeArDa");
  tokens.Add<GeolocArenasConfiguration>("GeArCo");
  tokens.Add<GlobalCreatureVisualData>("CrVsDa");
  tokens.Add<GpsLessConfiguration>("GlCfg");
  tokens.Add<GpsLessLocationData>("GpLo");
  tokens.Add<HybridCreationConfiguration>("HyCreCfg");
  tokens.Add<InAppEventConfiguration>("InApEvCo");
  tokens.Add<InventoryItem>("InIm");
  tokens.Add<InventorySlots>("InSl");
  tokens.Add<InventorySlotsDataWrapper>("InSlDaW");
  tokens.Add<LoadingTipsData>("LdTps");
  // This is the AuthoredObjectWrapper around MinimalFontConfigData, not the record itself. They
  // are two types despite the similar names, so both have a token.
  tokens.Add<MinimalFontConfig>("MiFtCg");
  tokens.Add<MinimalFontConfigData>("MiFtCgDa");
  tokens.Add<MinimalFontData>("MiFtDa");
  tokens.Add<MinimalFontDataWrapper>("MiFtDaWr");
  tokens.Add<NotificationManagerConfig>("NoMaCf");
  tokens.Add<NotificationManagerConfigEntry>("NoMaCfEn");
  tokens.Add<OmegaGlobalConfig>("OmGlCfg");
  tokens.Add<RarityCounter>("RarCt");
  tokens.Add<TipsGroupData>("TpsGp");
  tokens.Add<TipsGroupTier>("TpsGpTier");
  // Lets a tier be limited by trophies: where a TipsGroupTier is expected, data that names this
  // token gets the type with minVl and maxVl instead.
  tokens.Add<TipsGroupTierTrophy>("TpsGpTierTphy");
  tokens.Add<TrackingCondition>("TrCond");
  tokens.Add<RateThisAppConfig>("RaThApCf");
  tokens.Add<TrackingConfiguration>("TrConf");
  tokens.Add<TrackingEvent>("TrEv");
  tokens.Add<UserProperty>("UsPr");
  tokens.Add<WelcomeBackConfigData>("WbCfg");
}

}  // namespace Zal
