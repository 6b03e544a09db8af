#include "content/made/item_models.h"

#include "content/made/item_families.h"
#include "engine/core/name_words.h"

namespace Zal::ItemModels {

using namespace ItemShapes;
using Engine::Colour;
using Engine::HasWord;
using Engine::Hex;
using Engine::MeshBuilder;

namespace {

// Of a rarity, when the name has one.
Colour ColourOf(const std::string& name, const Colour& other) {
  constexpr std::pair<const char*, Colour> RARITIES[] = {
      {"common", Hex(0xB4C0CE)},    {"rare", Hex(0x3F9DFF)},   {"epic", Hex(0xFFC02E)},
      {"legendary", Hex(0xFF4A3D)}, {"unique", Hex(0x4BDB7C)}, {"apex", Hex(0x5D6B8C)},
      {"omega", Hex(0xC071FF)}};
  for (const auto& [word, colour] : RARITIES)
    if (HasWord(name, {word})) return colour;
  return other;
}

// Three that belong together, the last one in front.
Model Trio(const Engine::Mesh& left, const Engine::Mesh& right, const Engine::Mesh& front) {
  return Group()
      .Add(left, {-0.62f, 0.42f, 0.5f}, {}, 0.72f)
      .Add(right, {0.62f, 0.42f, 0.4f}, {}, 0.72f)
      .Add(front, {0, -0.35f, -0.5f}, {}, 0.78f)
      .Build();
}

// What is written on it tells how much cheaper something is.
Model Sticker() {
  MeshBuilder builder;
  AddPiece(builder, Star(12, 1, 0.82f), {}, 0.2f, Hex(0xE8303A), Hex(0xFF8A7A), 0.12f);
  return builder.Build("sticker");
}

Model FindMoney(const std::string& name) {
  if (HasWord(name, {"brawl", "token", "tokens"}) && HasWord(name, {"coins", "token", "tokens"}))
    return Amount(name, *Coin(Hex(0xE98A55), Hex(0xA84A2A)));
  if (HasWord(name, {"coin", "coins", "softcash"})) return Amount(name, *Coin());
  if (HasWord(name, {"gem", "gems", "hardcash"})) return Amount(name, *Gem());
  if (HasWord(name, {"trophy", "trophies"})) return Cup();
  if (HasWord(name, {"victory"})) return StarMark(GOLD);
  if (HasWord(name, {"experience", "xp"})) return StarMark(Hex(0x4FB4FF));
  if (HasWord(name, {"vip", "subscription", "crown"})) return Crown();
  return nullptr;
}

Model FindSupply(const std::string& name) {
  if (HasWord(name, {"dna"})) return Dna(ColourOf(name, Hex(0xC071FF)));
  if (HasWord(name, {"dart", "darts"})) return Dart(HasWord(name, {"premium"}));
  if (HasWord(name, {"catalyst"})) {
    return Flask(HasWord(name, {"minor"}) ? Hex(0x4FB4FF) : HasWord(name, {"major"}) ? GOLD : ROSE);
  }
  if (HasWord(name, {"scent"})) {
    return Scent(HasWord(name, {"marsh"})  ? Hex(0x3DBE8B)
                 : HasWord(name, {"rare"}) ? Hex(0x3F9DFF)
                                           : Hex(0xFFB62E));
  }
  if (HasWord(name, {"ticket", "tickets"}))
    return Ticket(HasWord(name, {"hard"})        ? Hex(0xE8405A)
                  : HasWord(name, {"universal"}) ? Hex(0x9A5CF0)
                                                 : Hex(0xF59B1D));
  if (HasWord(name, {"boosts"}))
    return Trio(*Boost("health", false), *Boost("speed", false), *Boost("attack", false));
  const bool isReset = HasWord(name, {"reset"});
  if (HasWord(name, {"boost"}) || (isReset && HasWord(name, {"attack", "health", "speed"})))
    return Boost(name, isReset);
  if (HasWord(name, {"toy", "toys"})) return Toy();
  if (HasWord(name, {"brush", "brushes"})) return Brush();
  if (HasWord(name, {"food", "treats"})) return Apple();
  if (HasWord(name, {"care"})) return Trio(*Toy(), *Brush(), *Apple());
  return nullptr;
}

// One is told from the other where a player chooses between them.
Colour EggsOf(const std::string& name) {
  return HasWord(name, {"vip"})      ? GOLD
         : HasWord(name, {"nest"})   ? Hex(0x7FB2FF)
         : HasWord(name, {"burrow"}) ? Hex(0xC6A0FF)
         : HasWord(name, {"hollow"}) ? Hex(0xFF9C86)
                                     : Hex(0x8FE3C8);
}

}  // namespace

Model Find(const std::string& name) {
  // Marks of people, and what creatures do, may be called like goods.
  if (HasWord(name, {"ability", "badge", "emblem", "emote", "passive", "reactive", "title", "unlock"}))
    return nullptr;
  if (const Model guide = FindGuide(name)) return guide;
  if (const Model money = FindMoney(name)) return money;
  if (const Model supply = FindSupply(name)) return supply;
  if (HasWord(name, {"empty"})) return HasWord(name, {"nest"}) ? EmptyNest() : nullptr;
  // Clutches are called so, too, by their rarity.
  const bool isClutch = HasWord(name, {"incubator", "store"});
  if (HasWord(name, {"chest"}) && !isClutch) return Amount(name, *Coin());
  if (HasWord(name, {"incubator", "clutch", "nest", "burrow", "hollow", "chest"}))
    return Clutch(ColourOf(name, EggsOf(name)));
  if (HasWord(name, {"gift", "gifts", "welcome", "bundle"})) return Gift();
  if (HasWord(name, {"sticker"})) return Sticker();
  return nullptr;
}

}  // namespace Zal::ItemModels
