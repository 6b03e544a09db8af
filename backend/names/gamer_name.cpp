/*
 * Reserves names, decides on them and tells under which one a player is shown. Request claims a
 * free name by a NameOwner record, at once and before anybody has judged it. LookAtRequested then
 * makes it the player's name or gives the record back. GamerInfoOf falls back on a name computed
 * from the account's number, and the deletion of an account frees its names.
 */
#include "backend/names/gamer_name.h"

#include "backend/accounts/deletion.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "backend/names/forbidden_words.h"
#include "backend/player/social_resources.h"
#include "base/values/text.h"
#include "commands/social/social_resource_messages.h"

namespace Backend {

namespace {

// To whom a name belongs, by the name in small letters.
struct NameOwner {
  static constexpr const char* KIND = "name_owner";
  void Describe(Engine::Fields& fields) { fields("account", Account); }
  int64_t Account = 0;
};

void GiveBack(World& world, const std::string& gamerId) {
  // Records are claimed, sought and removed by the name in small letters; a different spelling
  // here would leave the name taken.
  world.States.Remove<NameOwner>(Orvex::ToLower(gamerId));
}

}  // namespace

void GamerName::Describe(Engine::Fields& fields) {
  fields("name", GamerId);
  fields("requested", Requested);
  fields("looks", Looks);
  fields("refused", IsRefused);
  fields("icon", IconId);
  fields("changes_left", ChangesLeft);
}

bool GamerName::Request(Account& player, const std::string& alias) {
  constexpr int32_t TAGS = 10'000;
  const auto take = [&](const std::string& gamerId) {
    // Also refuses a name that is his own already, so asking for the same alias again brings
    // another number.
    if (FindByGamerId(player.World, gamerId)) return false;
    player.World.States.Get<NameOwner>(Orvex::ToLower(gamerId)).Account = player.Id;
    Requested = gamerId;
    Looks = 0;
    IsRefused = false;
    return true;
  };
  // Others may know him by the name that he had without choosing one: its number stays his, too.
  const std::string shown = GamerInfoOf(player).GamerId;
  if (shown.starts_with(alias + "#") && take(shown)) return true;
  // Starts anywhere and wraps around, so that each number is tried once: from 9998 on to 9999,
  // 0000, 0001.
  const int32_t first = player.World.Random.Next(0, TAGS);
  for (int32_t i = 0; i < TAGS; i++)
    if (take(Orvex::Format("{0}#{1:0000}", alias, (first + i) % TAGS))) return true;
  return false;
}

void GamerName::LookAtRequested(Account& player) {
  // The first call raises Looks to 1 and leaves it open, the second reaches 2 and decides. Without
  // a request nothing is counted.
  if (Requested.empty() || ++Looks < 2) return;
  const std::string decided = std::exchange(Requested, "");
  IsRefused = HasForbiddenWord(decided);
  if (IsRefused) {
    // Given back just to who had a name before. He keeps that name, and a refusal costs none of
    // his changes.
    if (!GamerId.empty()) player.Get<SocialResources>().GiveBack(Zal::SocialResource::RENAME);
    return GiveBack(player.World, decided);
  }
  // Others can take the old name from now on. It has to happen before GamerId is overwritten.
  if (!GamerId.empty()) GiveBack(player.World, GamerId);
  GamerId = decided;
  --ChangesLeft;
}

Zal::GamerInfo GamerInfoOf(const Account& player) {
  constexpr int64_t ICONS = 4;  // that everybody may show
  // The icons repeat after four: the companion with offset 5 shows icon 1.
  if (IsCompanion(player.Id)) return {NameOfCompanion(player.Id), (player.Id - FIRST_COMPANION) % ICONS};
  const GamerName* const chosen = player.World.States.Find<GamerName>(std::to_string(player.Id));
  const int64_t icon = chosen ? chosen->IconId : 0;
  if (chosen && !chosen->GamerId.empty()) return {chosen->GamerId, icon};
  // Out of the account's number, so that it stays the same, but can't be told from the name.
  const auto mixed = static_cast<uint64_t>(player.Id) * 0x9E3779B97F4A7C15;
  return {Orvex::Format("Trainer{0:0000000}#{1:0000}", (mixed >> 20) % 10'000'000, (mixed >> 40) % 10'000),
          icon};
}

std::optional<int64_t> FindByGamerId(World& world, const std::string& gamerId) {
  // Companions have no record, so their names are compared one by one; this also keeps players
  // from taking them.
  for (int64_t id = FIRST_COMPANION; id < FIRST_COMPANION + COMPANION_COUNT; id++)
    if (Orvex::EqualsIgnoringCase(NameOfCompanion(id), gamerId)) return id;
  const NameOwner* const owner = world.States.Find<NameOwner>(Orvex::ToLower(gamerId));
  return owner ? std::optional(owner->Account) : std::nullopt;
}

const Area GAMER_NAMES([](Deeds& deeds) {
  deeds.On<AccountDeleted>([](Account& player, const AccountDeleted&) {
    const GamerName& name = player.Get<GamerName>();
    // A name that is still undecided holds a record as well.
    for (const std::string& his : {name.GamerId, name.Requested})
      if (!his.empty()) GiveBack(player.World, his);
  });
});

}  // namespace Backend
