#include "ui/widgets/previews/bookmark_icon.h"

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "engine/rendering/sprite.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

constexpr Engine::Colour COLOURS[] = {Engine::Hex(0xFFC94D), Engine::Hex(0x7CE3EF), Engine::Hex(0xF77B68),
                                      Engine::Hex(0x9BE85A), Engine::Hex(0xE07BD0)};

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

Engine::Colour BookmarkIcon::ColourOf(int32_t bookmark) {
  constexpr Engine::Colour NOT_MARKED = Engine::Hex(0x8FB6DE, 0.6f);
  const bool isKnown = bookmark >= 0 && size_t(bookmark) < std::size(COLOURS);
  return isKnown ? COLOURS[bookmark] : NOT_MARKED;
}

void BookmarkIcon::ArrangeTemplate() {
  _image->Sprite = Engine::New<Engine::Sprite>("bookmark");
  _image->IsRaycastTarget = false;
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
  _image->Colour = bookmark == NONE ? Engine::Colour(1, 1, 1, 0) : ColourOf(bookmark);
}

}  // namespace Zal
