#include "devtools/menus/game/collectible_section.h"

#include <algorithm>
#include <set>

#include "base/values/text.h"
#include "commands/account/account_commands.h"
#include "commands/account/collectible_commands.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/record_options.h"
#include "engine/core/contains.h"
#include "session/player/player_save.h"
#include "social/gamer_id_provider.h"

namespace Zal {

namespace {

using Collectible = Ptr<CollectibleTypeData>;

const std::vector<DebugOption>& Types() {
  using Keys = CollectibleParameters;
  static const std::vector<DebugOption> types = {{"All types", ""},
                                                 {"Emote", std::string(Keys::CollectibleTypeEmote)},
                                                 {"Badge", std::string(Keys::CollectibleTypeBadge)},
                                                 {"Title", std::string(Keys::CollectibleTypeTitle)},
                                                 {"Skin", std::string(Keys::CollectibleTypeSkin)}};
  return types;
}

bool IsOldPicture(const CollectibleTypeData& collectible) {
  const auto* const badge = dynamic_cast<const PlayerBadgeData*>(&collectible);
  return badge && badge->IsLegacyIcon;
}

// Of those with the same name, the first one.
std::vector<Collectible> All(const std::string& type = "") {
  std::vector<Collectible> collectibles;
  std::set<std::string> names;
  for (const auto& collectible : DataManager::Instance().Data.CollectibleData.Records()) {
    const std::string name = collectible->GetDevName();
    const bool isListed = !collectible->HideForRelease && !Orvex::Trim(name).empty() &&
                          !Engine::Contains(name, "Text") && !IsOldPicture(*collectible) &&
                          (type.empty() || collectible->Type == type);
    if (isListed && names.insert(name).second) collectibles.push_back(collectible);
  }
  std::ranges::sort(collectibles, {}, [](const Collectible& one) { return one->GetDevName(); });
  return collectibles;
}

CollectibleSave& Save() { return PlayerSave::Instance().CollectibleSave; }
bool IsOwned(const CollectibleTypeData& collectible) { return Save().IsCollectibleOwned(collectible.Id); }
bool IsNew(const CollectibleTypeData& collectible) { return !IsOwned(collectible); }
bool IsUnseen(const CollectibleTypeData& collectible) { return Save().IsUnseenEmote(collectible.Id); }
// What everybody has can't be taken from anybody.
bool IsTakeable(const CollectibleTypeData& collectible) {
  return IsOwned(collectible) && !collectible.IsUnlockAutomatically;
}

std::vector<std::string> IdsOfAll(bool (*isMeant)(const CollectibleTypeData&)) {
  std::vector<std::string> ids;
  for (const auto& collectible : All())
    if (isMeant(*collectible)) ids.push_back(collectible->Id);
  return ids;
}

template <class Request>
void Send(const std::vector<std::string>& ids) {
  if (ids.empty()) return;
  Request request;
  request.CollectibleId = ids;
  SendCheat(request).Forget();
}

// --- What the player wore of what he no longer has

void TakeTitleOff() {
  SetPlayerTitle_Request request;
  request.Title = -1;
  SendCheat(request).Forget();
}

// An old picture takes a badge's place: everybody has those.
void TakeBadgeOff() {
  DataManager& data = DataManager::Instance();
  for (const auto& [_, own] : GamerIdProvider::Instance().GetMyGamerInfo()) {
    const auto worn = data.GetPlayerBadgeDataFromIconIndex(int32_t(own.IconId));
    const auto pictures = data.GetLegacyPlayerIcons();
    if ((worn && worn->IsLegacyIcon) || pictures.empty()) continue;
    const int32_t place = Engine::World::Current().Random.Range(0, int32_t(pictures.size()));
    GamerIdProvider::ChangeIcon(pictures[size_t(place)]->IconIndex).Forget();
  }
}

void Remove(const std::vector<std::string>& ids) {
  if (ids.empty()) return;
  RemoveCollectible_Request request;
  request.CollectibleId = ids;
  const auto removing = SendCheat(request);
  removing.WhenDone([removing, ids] {
    if (!HasSucceeded(removing.Result())) return;
    const auto isAmong = [&ids](std::string_view type) {
      return std::ranges::any_of(ids, [type](const std::string& id) {
        return bool(CollectibleSave::GetCollectibleDataFrom(id, std::string(type)));
      });
    };
    if (isAmong(CollectibleParameters::CollectibleTypeTitle)) TakeTitleOff();
    if (isAmong(CollectibleParameters::CollectibleTypeBadge)) TakeBadgeOff();
  });
}

std::string NamesOf(const CollectibleSave::Collectibles& collectibles) {
  std::string names;
  for (const auto& collectible : collectibles)
    names += (names.empty() ? "" : "\n") + collectible->GetDevName();
  return names.empty() ? "none" : names;
}

}  // namespace

void ListCollectibles(DebugMenu& menu, ChosenCollectible& chosen) {
  menu.Heading("Collectibles");
  menu.Choice("Type", NameOfOption(Types(), chosen.Type), &Types,
              [&chosen](const std::string& type) { chosen = {.Type = type, .Id = "", .Name = ""}; });
  const auto options = [type = chosen.Type] {
    std::vector<DebugOption> names;
    for (const auto& collectible : All(type)) names.push_back({collectible->GetDevName(), collectible->Id});
    return names;
  };
  menu.Choice("Collectible", chosen.Name, options, [&chosen, options](const std::string& id) {
    chosen.Id = id;
    chosen.Name = NameOfOption(options(), id);
  });
  if (const std::vector<std::string> ids{chosen.Id}; !chosen.Id.empty()) {
    menu.Buttons({{"Unlock", [ids] { Send<UnlockCollectible_Request>(ids); }},
                  {"Discover", [ids] { Send<DiscoverCollectible_Request>(ids); }},
                  {"Remove", [ids] { Remove(ids); }}});
  }
  menu.Buttons({{"Discover all", [] { Send<DiscoverCollectible_Request>(IdsOfAll(&IsUnseen)); }},
                {"Unlock all", [] { Send<UnlockCollectible_Request>(IdsOfAll(&IsNew)); }},
                {"Remove all", [] { Remove(IdsOfAll(&IsTakeable)); }}});
  menu.Value("Owned", NamesOf(Save().OwnedCollectibles()));
  menu.Value("Discovered", NamesOf(Save().DiscoveredCollectibles()));
}

}  // namespace Zal
