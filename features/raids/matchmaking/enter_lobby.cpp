#include "features/raids/matchmaking/enter_lobby.h"

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "map/world/location_manager.h"
#include "social/gamer_id_provider.h"

namespace Zal {

void EnterLobby(LobbyCreateOrJoin_Request request, std::function<void()> whenTaken) {
  for (const auto& [account, info] : GamerIdProvider::Instance().GetMyGamerInfo()) {
    request.Players.push_back(account);
    request.GamerIdNames.push_back(info.GamerId);
    request.GamerIdIcons.push_back(info.IconId);
  }
  const OrvLatLng& place = LocationManager::Instance().CurrentPlayerLatLng();
  request.PlayerLat = Orvex::ToText(place.Lat);
  request.PlayerLng = Orvex::ToText(place.Lng);
  const auto asked = Ask(std::move(request));
  asked.WhenDone([asked, whenTaken = std::move(whenTaken)] {
    const auto answer = asked.Result();
    if (whenTaken && answer && answer->Ok && answer->Result == LobbyActionResult::ValidAction) whenTaken();
  });
}

}  // namespace Zal
