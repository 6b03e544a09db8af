// Where the data manager finds emotes, skins, badges and titles.
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/social/emote_data.h"

namespace Zal {
namespace {

std::vector<std::string> FindEmotes(AuthoredDictionary<CollectibleTypeData>& collectibles,
                                    bool EmoteData::* mark) {
  std::vector<std::string> guids;
  for (const auto& [guid, collectible] : collectibles.Dictionary()) {
    const Ptr<EmoteData> emote = collectible.As<EmoteData>();
    if (emote && (*emote).*mark) guids.push_back(guid);
  }
  return guids;
}

}  // namespace

template <class T>
std::vector<Ptr<T>> DataManager::GetCollectibles() {
  std::vector<Ptr<T>> collectibles;
  for (const auto& [_, record] : Data.CollectibleData.Dictionary()) {
    const Ptr<T> collectible = record.template As<T>();
    if (collectible && !collectible->HideForRelease && collectible->Type == T::GetCollectibleType()) {
      collectibles.push_back(collectible);
    }
  }
  return collectibles;
}

std::vector<std::string> DataManager::GetBattleStartEmoteGUID() {
  return FindEmotes(Data.CollectibleData, &EmoteData::IsBattleStartEmote);
}

std::vector<std::string> DataManager::GetBattleEndEmoteGUID() {
  return FindEmotes(Data.CollectibleData, &EmoteData::IsBattleEndEmote);
}

std::vector<Ptr<EmoteData>> DataManager::GetValidImageEmotes() {
  std::vector<Ptr<EmoteData>> emotes = GetCollectibles<EmoteData>();
  std::erase_if(emotes, [](const auto& emote) { return emote->TypeEmote != TypeEmote::Image; });
  return emotes;
}

std::vector<Ptr<CreatureSkinData>> DataManager::GetValidCreatureSkins() {
  return GetCollectibles<CreatureSkinData>();
}

std::vector<Ptr<PlayerBadgeData>> DataManager::GetBadges() {
  std::vector<Ptr<PlayerBadgeData>> badges = GetCollectibles<PlayerBadgeData>();
  std::erase_if(badges, [](const auto& badge) { return badge->IsLegacyIcon; });
  return badges;
}

std::vector<Ptr<PlayerBadgeData>> DataManager::GetLegacyPlayerIcons() {
  std::vector<Ptr<PlayerBadgeData>> icons = GetCollectibles<PlayerBadgeData>();
  std::erase_if(icons, [](const auto& icon) { return !icon->IsLegacyIcon; });
  return icons;
}

std::vector<Ptr<PlayerTitleData>> DataManager::GetTitles() { return GetCollectibles<PlayerTitleData>(); }

Ptr<PlayerBadgeData> DataManager::GetPlayerBadgeDataFromIconIndex(int32_t index) {
  Ptr<PlayerBadgeData> found;
  for (const auto& badge : GetCollectibles<PlayerBadgeData>()) {
    if (badge->IconIndex == index) found = badge;
  }
  return found;
}

Ptr<PlayerTitleData> DataManager::GetPlayerTitleDataFromTitleIndex(int32_t index) {
  Ptr<PlayerTitleData> found;
  for (const auto& title : GetTitles()) {
    if (title->TitleIndex == index) found = title;
  }
  return found;
}

}  // namespace Zal
