#include "net/services/service_clients.h"

#include "base/support/telemetry/tracer.h"
#include "net/runtime/cache_controller.h"
#include "net/runtime/configuration.h"
#include "net/runtime/language_information.h"
#include "net/services/alliance_info.h"
#include "net/services/chat_client.h"
#include "net/services/friends.h"
#include "net/services/gamer_ids.h"
#include "net/services/geo_playable.h"
#include "net/services/geolocation_caches.h"
#include "net/services/global_matchmaking.h"
#include "net/services/guild_gifts.h"
#include "net/services/leaderboard_scores.h"
#include "net/services/live_events.h"
#include "net/services/offline_matchmaking.h"
#include "net/services/presence_client.h"
#include "net/services/push_devices.h"
#include "net/webservices/request_policy.h"

namespace OrvexNet {

using Orvex::Service;

FrameworkModule ServiceClients() {
  CacheModule caches = Geoloc::Caches();
  for (const CacheModule& more : {GeoPlayable::Caches(), FriendCaches(), GamerIdCaches(), GuildCaches(),
                                  GiftCaches(), LeaderboardCaches(), PushCaches()}) {
    caches.Types.insert(caches.Types.end(), more.Types.begin(), more.Types.end());
    caches.Observers.insert(caches.Observers.end(), more.Observers.begin(), more.Observers.end());
  }
  return {{Service<ActiveEventFetcher, IGameServer, Orvex::IGlimraTimeProvider>().AsItself(),
           Service<Geoloc::GeolocInformation, Configuration>().AsItself(),
           Service<Geoloc::LocationBlacklist>().AsItself(),
           Service<GeoPlayable::GeoPlayable, RequestDispatcher>().AsItself(),
           Service<GeoPlayable::PlayableLocationObservers, CacheController, Configuration, PolicyRegistry,
                   Orvex::OptionalService<Orvex::ITracerProvider>, CacheLibrary>()
               .AsItself(),
           Service<SideClientServices, SfcEndpointServices, Connectivity, IGameServer, NetworkInformation,
                   SfcToken>()
               .AsItself(),
           Service<PresenceClient, SideClientServices>().AsItself(),
           Service<ChatClient, SideClientServices, LanguageInformation>().AsItself(),
           Service<GlobalMatchmaking, SideClientServices>().AsItself(),
           Service<OfflineMatchmaking, SideClientServices>().AsItself(),
           Service<DeviceRegistration, RequestDispatcher, DeviceInformation, LanguageInformation,
                   PlatformInformation>()
               .AsItself()},
          caches};
}

}  // namespace OrvexNet
