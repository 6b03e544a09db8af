// Skins and bookmarks of creatures.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "commands/creatures/bookmarks.h"
#include "commands/roster/change_creature_skin.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_bookmark.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// An empty SkinUID passes without either check, so a creature can go back to having no skin
// chosen. Any other skin must be in the player's Collectibles and also in the SkinList of this
// creature's data; failing either gives the same SKIN_NOT_OWNED.
void ChangeSkin(Session& session, const ChangeCreatureSkin_Request& request,
                ChangeCreatureSkin_Response& answer) {
  const Ptr<Creature> creature = session.Player->Get<Creatures>().Find(request.CreatureUID);
  if (!creature || !creature->Data) throw Refused(CommandResults::CREATURE_NOT_OWNED);
  const std::string& skin = request.SkinUID;
  const bool isOwned = session.Player->Get<Collectibles>().Has(skin);
  if (!skin.empty() &&
      (!isOwned || !Engine::Contains(creature->Data->SkinList, skin, &DataLink<CreatureSkinData>::Guid)))
    throw Refused(CommandResults::SKIN_NOT_OWNED);
  creature->SkinId = answer.SkinId = skin;
  answer.CreatureId = request.CreatureUID;
}

void SetBookmarks(Session& session, const SetCreatureBookmark_Request& request,
                  SetCreatureBookmark_Response& answer) {
  Creatures& creatures = session.Player->Get<Creatures>();
  const auto config = GetConfiguration<CreatureBookmarkConfig>();
  // Without a configuration the count is 0, and then only bookmark 0 gets through the range check
  // below.
  const int64_t count = config ? std::ssize(config->CreatureBookmarkList) : 0;
  for (const auto& [species, bookmark] : request.CreatureBookMarkMap) {
    // Whom he has marked in a battle, he may have seen there for the first time.
    const auto record = DataLink<CreatureStaticData>(species).GetNoWarning();
    // Has to come before the lookups, so that a species met for the first time can be found by
    // FindDiscovered in the same pass.
    if (record && record->IsPlayable()) creatures.Discover(species);
    const Ptr<Creature> owned = creatures.Find(species);
    const Ptr<Creature> creature = owned ? owned : creatures.FindDiscovered(species);
    // A bad entry is skipped rather than refused, so the others in the map are still saved; the
    // answer lists only those that were stored. Both ends of the range count: with three bookmarks
    // in the list, 0 to 3 pass and 4 is skipped.
    if (!creature || bookmark < 0 || bookmark > count) continue;
    creature->CreatureBookmarkIndex = answer.CreatureBookmarkResults[species] = bookmark;
  }
}

}  // namespace

const Area MARKS([](CommandTable& commands) {
  commands.Add<ChangeCreatureSkin_Request>(&ChangeSkin);
  commands.Add<SetCreatureBookmark_Request>(&SetBookmarks);
});

}  // namespace Backend
