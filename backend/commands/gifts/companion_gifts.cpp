// What the companions do in an alliance: they answer in its chat, give what others ask for, and ask for something now and then.
#include "backend/commands/gifts/companion_gifts.h"

#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/chat/chat.h"
#include "backend/commands/gifts/alliance_gifts.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/player/creatures.h"
#include "backend/player/donations.h"
#include "backend/player/resources.h"
#include "base/values/units_of_time.h"
#include "commands/gifts/gift_rules.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using Engine::Ptr;
using Orvex::TimeSpan;
using namespace Zal;

namespace {

constexpr int64_t BETWEEN_ANSWERS = 20'000;  // milliseconds
const auto THINKING = TimeSpan::FromMilliseconds(4'000);
// People come first.
constexpr int64_t UNTIL_FIRST_GIFT = 5 * Orvex::MS_PER_MINUTE, BETWEEN_GIFTS = Orvex::MS_PER_MINUTE;

constexpr std::array ENGLISH = {"Hello there!",         "Good to hear from you.",    "Sounds good to me.",
                                "I'm out on the map.",  "Anybody up for a raid?",    "Well said!",
                                "My Mossback says hi.", "Need any DNA? Just ask us."};
constexpr std::array GERMAN = {"Hallo zusammen!",
                               "Schön, von dir zu hören.",
                               "Klingt gut.",
                               "Ich bin gerade unterwegs.",
                               "Wer hat Lust auf einen Raid?",
                               "Gut gesagt!",
                               "Mein Moosrücken grüßt euch.",
                               "Brauchst du DNA? Bitte uns einfach darum."};
static_assert(ENGLISH.size() == GERMAN.size());

// 0 when there is none.
int64_t AnyCompanionIn(World& world, int64_t allianceId) {
  std::vector<int64_t> members;
  if (const Alliance* const alliance = FindAlliance(world, allianceId))
    for (const AllianceMember& member : alliance->Members)
      if (IsCompanion(member.Account)) members.push_back(member.Account);
  return members.empty() ? 0 : members[size_t(world.Random.Next(0, int32_t(members.size())))];
}

// When they have last answered in an alliance.
struct LastAnswers {
  std::map<int64_t, int64_t> ByAlliance;
};

// They don't talk into everything.
void Answer(Account& player, const ChatMessagePosted& message) {
  World& world = player.World;
  int64_t& last = world.Live<LastAnswers>().ByAlliance[message.Alliance];
  if (world.Clock.Time() < last + BETWEEN_ANSWERS) return;
  last = world.Clock.Time();
  const int64_t companion = AnyCompanionIn(world, message.Alliance);
  if (companion == 0) return;
  const auto& sentences = message.Language == "de" ? GERMAN : ENGLISH;
  const char* const sentence = sentences[size_t(world.Random.Next(0, int32_t(sentences.size())))];
  world.Clock.After(THINKING, [&world, companion, alliance = message.Alliance, sentence] {
    const Alliance* const own = AllianceOf(world, companion);
    if (own && own->Id == alliance) Say(world, alliance, companion, sentence);
  });
}

// How many portions the companions have given of a request by now, unless others have been faster.
int64_t PortionsDue(const Gift& gift, int64_t now) {
  const int64_t since = std::min(now, gift.Ends) - gift.Created - UNTIL_FIRST_GIFT;
  return since < 0 ? 0 : since / BETWEEN_GIFTS + 1;
}

// The last one may be smaller.
int64_t PortionOf(OrvexNet::GuildGift gift) {
  gift.Donated = 0;
  return std::max<int64_t>(GiftRules::DonationAmountOf(gift), 1);
}

int64_t PortionsGiven(const Gift& gift) {
  int64_t given = 0;
  for (const auto& donator : gift.Donators)
    if (IsCompanion(donator.AccountId)) given += donator.Amount;
  return (given + PortionOf(gift) - 1) / PortionOf(gift);
}

// Members who are there see each portion come. After a restart, the next who looks does.
void Give(Account& player, const DnaRequested&) {
  const AllianceGifts* const gifts = GiftsOf(player);
  if (!gifts || gifts->All.empty()) return;
  const Gift& gift = *gifts->All.back();
  const int64_t portions = gift.Requested / PortionOf(gift) + 1;
  World& world = player.World;
  for (int64_t i = 0; i < portions; i++)
    world.Clock.After(TimeSpan::FromMilliseconds(UNTIL_FIRST_GIFT + i * BETWEEN_GIFTS),
                      [&world, alliance = AllianceOf(player)->Id] { LetCompanionsGive(world, alliance); });
}

// What the player has most of; 0 when he has nothing to give.
int64_t DnaToSpareOf(Account& player) {
  int64_t best = 0, most = 0;
  for (const Ptr<Creature>& creature : player.Get<Creatures>().Owned) {
    const auto species = DataLink<CreatureStaticData>(creature->CreatureDataId).GetNoWarning();
    const auto dna = species ? species->DnaResourceData.GetNoWarning() : nullptr;
    if (!dna || GiftRules::TypeOf(dna->TypeId) != SocialGiftType::DailyGift) continue;
    const int64_t held = player.Get<Resources>().Of(dna->TypeId);
    if (held > most) {
      most = held;
      best = dna->TypeId;
    }
  }
  return best;
}

}  // namespace

void LetCompanionAsk(Account& player) {
  AllianceGifts* const gifts = GiftsOf(player);
  if (!gifts) return;
  const auto isOver = [](const Ptr<Gift>& gift) {
    return IsCompanion(gift->Requester) && GiftRules::IsExpired(*gift);
  };
  std::erase_if(gifts->All, isOver);
  if (std::ranges::any_of(gifts->All, [](const auto& gift) { return IsCompanion(gift->Requester); })) return;
  const int64_t companion = AnyCompanionIn(player.World, AllianceOf(player)->Id);
  const int64_t dna = companion == 0 ? 0 : DnaToSpareOf(player);
  if (dna != 0) AskForGift(Companion(player.World, companion - FIRST_COMPANION).Player(), dna);
}

void LetCompanionsGive(World& world, int64_t alliance) {
  const AllianceGifts* const gifts = world.States.Find<AllianceGifts>(std::to_string(alliance));
  if (!gifts) return;
  for (const Ptr<Gift>& gift : gifts->All) {
    if (IsCompanion(gift->Requester)) continue;
    while (!GiftRules::IsCompleted(*gift) && PortionsGiven(*gift) < PortionsDue(*gift, world.Clock.Time())) {
      const int64_t companion = AnyCompanionIn(world, alliance);
      if (companion == 0) return;
      Companion giver(world, companion - FIRST_COMPANION);
      GiveTo(*gift, giver.Player(), GiftRules::DonationAmountOf(*gift));
    }
  }
}

const Area COMPANIONS([](Deeds& deeds) {
  deeds.On<ChatMessagePosted>(&Answer);
  deeds.On<DnaRequested>(&Give);
});

}  // namespace Backend
