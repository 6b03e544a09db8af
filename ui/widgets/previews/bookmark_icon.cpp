#include "ui/widgets/previews/bookmark_icon.h"

#include "content/bundles/asset_bundle_manager.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_bookmark.h"
#include "engine/rendering/sprite.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

constexpr Engine::Colour NOT_MARKED = Engine::Hex(0x8FB6DE, 0.6f);
constexpr Engine::Colour COLOURS[] = {Engine::Hex(0xFFC94D), Engine::Hex(0x7CE3EF), Engine::Hex(0xF77B68),
                                      Engine::Hex(0x9BE85A), Engine::Hex(0xE07BD0)};

Engine::Colour ColourOf(int32_t bookmark) {
  const bool isKnown = bookmark >= 0 && size_t(bookmark) < std::size(COLOURS);
  return isKnown ? COLOURS[bookmark] : NOT_MARKED;
}

std::optional<AssetIdentifier> PictureOf(int32_t bookmark) {
  const auto config = GetConfiguration<CreatureBookmarkConfig>();
  if (!config) return std::nullopt;
  if (bookmark < 0) return config->DefaultBookmark.GetNoWarning();
  const auto& kinds = config->CreatureBookmarkList;
  const auto kind = size_t(bookmark) < kinds.size() ? kinds[size_t(bookmark)].GetNoWarning() : nullptr;
  return kind ? kind->CreatureBookmarkSprite.GetNoWarning() : std::nullopt;
}

}  // namespace

bool BookmarkIcon::CanMark(const CreatureStaticData& species) {
  return PlayerSave::Instance().IsCreatureDiscovered(species) &&
         RunningGame::Current().IsTutorialComplete() &&
         !RunningGame::Current().IsSwitchedOff("creature_bookmark");
}

int32_t BookmarkIcon::Of(const CreatureStaticData& species) {
  const Ptr<Creature> creature = CanMark(species) ? PlayerSave::Instance().GetCreature(species) : nullptr;
  return creature ? creature->GetCurrentCreatureBookmarkIndex() : NONE;
}

void BookmarkIcon::Draw(Engine::Image& image, int32_t bookmark) {
  const auto common = Engine::New<Engine::Sprite>("bookmark");
  image.Sprite = common;
  image.Colour = ColourOf(bookmark);
  const auto picture = PictureOf(bookmark);
  if (!picture) return;
  AssetBundleManager::Instance().AwaitAsset<Engine::Sprite>(
      image, *picture, [shown = Engine::Ref(image), common](const Engine::Asset& asset, const std::string&) {
        const auto sprite = asset.As<Engine::Sprite>();
        if (!sprite || shown->Sprite != common) return;  // it shows another one by now
        shown->Sprite = sprite;
        shown->Colour = {};
      });
}

void BookmarkIcon::OnEnabled() {
  _listeners.Add(EventDelegate::CreatureBookmarkChanged, [this](const Ptr<CreatureStaticData>& species) {
    if (DataManager::Instance().GetGuid(*species) == _species) Refresh(*species);
  });
}

void BookmarkIcon::Show(const CreatureStaticData& species) {
  const Ptr<CreatureStaticData> collectible = species.GetLinkedCollectibleCreature();
  const CreatureStaticData& marked = collectible ? *collectible : species;
  _species = DataManager::Instance().GetGuid(marked);
  Refresh(marked);
}

void BookmarkIcon::Refresh(const CreatureStaticData& species) {
  const int32_t bookmark = Of(species);
  if (bookmark != NONE) return Draw(*_image, bookmark);
  _image->Sprite = nullptr;
  _image->SetAlpha(0);
}

}  // namespace Zal
