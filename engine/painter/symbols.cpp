#include "engine/painter/symbols.h"

#include <iterator>
#include <sstream>
#include <unordered_map>

#include "engine/core/name_words.h"
#include "engine/painter/theme.h"

namespace Engine {

namespace {

constexpr Colour WHITE, GOLD = Hex(0xFFD04F), RED = Hex(0xFF6B5E), GREEN = Hex(0x93E65A),
                        BLUE = Hex(0x7CCBFF), PINK = Hex(0xFF8ED6), PURPLE = Hex(0xC79BFF),
                        ORANGE = Hex(0xFFA552), GREY = Hex(0xB9C6D8);

struct Entry {
  const char* Words;
  const char* Name;
  Engine::Colour Colour;
};
const Entry ENTRIES[] = {
    // What players have and win
    {"coin coins softcash gold", "coin", GOLD},
    {"gem gems hardcash cash diamond", "diamond", PINK},
    {"dna", "test-tube", PURPLE},
    {"catalyst", "flask", PINK},
    {"minor", "flask-outline", BLUE},
    {"major", "flask", GOLD},
    {"fusion fusions", "source-merge", PURPLE},
    {"growth", "trending-up", GREEN},
    {"recycling", "recycle", GREEN},
    {"reward rewards gift chest incubator pack claim collect", "gift", ORANGE},
    {"trophy trophies league rank", "trophy", GOLD},
    {"star stars rating favourite bookmark", "star", GOLD},
    {"token tokens ticket tickets", "ticket", ORANGE},
    {"badge medal achievement achievements", "certificate", GOLD},
    {"vip crown prestige owner champion", "crown", GOLD},
    {"level lvl experience xp", "star-circle", BLUE},
    {"food treats", "food-apple", GREEN},
    {"toy toys", "puzzle", PURPLE},
    {"brush brushes", "brush", ORANGE},
    {"hexagon", "hexagon", BLUE},
    {"leaf", "leaf", GREEN},
    {"wave", "water", BLUE},
    // Battles
    {"attack damage fight battle critical strike striker", "sword", ORANGE},
    {"health hp heal life heart", "heart", RED},
    {"shield armor armour defence resistance guard warden", "shield", BLUE},
    {"speed initiative faster energy boost boosts aepboost trickster", "flash", GOLD},
    {"target precise aim focus", "target", RED},
    {"death dead knockout ghost", "ghost", GREY},
    {"swap", "swap-horizontal", BLUE},
    {"stun daze sleep", "sleep", PURPLE},
    {"fire ember flame raider", "fire", ORANGE},
    {"arena tournament tournaments championship pvp", "castle", ORANGE},
    {"raid raids", "radio-tower", RED},
    {"brawl", "fire", RED},
    // What abilities do
    {"pierce", "arrow-right-bold", ORANGE},
    {"crit", "bullseye", GOLD},
    {"crush juggernaut", "gavel", ORANGE},
    {"sacrifice", "heart-broken", RED},
    {"devour", "food-variant", ORANGE},
    {"bleeding thick do", "water", RED},  // "DoT" reads as two words
    {"leech frugal", "heart-pulse", PINK},
    {"stronger", "arrow-up-bold", GREEN},
    {"weaker", "arrow-down-bold", RED},
    {"slower", "walk", BLUE},
    {"footed", "walk", GREEN},
    {"shatter", "image-broken-variant", BLUE},
    {"survive", "star-circle", GOLD},
    {"dodge slippery", "run", BLUE},
    {"cloak lurker lurking secret", "eye-off", PURPLE},
    {"pinned", "anchor", GREY},
    {"escape", "logout", ORANGE},
    {"taunt", "bullhorn", ORANGE},
    {"vulnerable", "crosshairs", RED},
    {"nullify", "eraser", PURPLE},
    {"cleanse", "auto-fix", GREEN},
    {"immunity seamless unshaken", "shield-outline", GREEN},
    {"retort thorny", "reply", ORANGE},
    {"reactive", "flash-auto", GOLD},
    {"actfirst", "arrow-up-bold-circle", GREEN},
    {"actlast", "arrow-down-bold-circle", GREY},
    {"revenge", "emoticon-devil", RED},
    {"threshold", "percent", RED},
    {"disc plaque", "checkbox-blank-circle", BLUE},
    // Whom they meet
    {"aimone", "account", RED},
    {"aimall", "account-multiple", RED},
    {"aimself", "account", GREEN},
    {"aimteam", "account-multiple", GREEN},
    {"aimrandom", "dice-5", WHITE},
    {"aimweakest", "heart-outline", RED},
    {"aimhealthiest", "heart", RED},
    {"aimmildest", "sword", GREY},
    {"aimfiercest", "sword", ORANGE},
    {"aimslowest", "walk", BLUE},
    {"aimfastest", "run", GOLD},
    {"aimclumsiest", "bullseye", GREY},
    {"aimdeadliest", "bullseye", GOLD},
    {"aimbuffed", "arrow-up-bold", GREEN},
    {"aimdebuffed", "arrow-down-bold", RED},
    // The map
    {"map location place gps", "map-marker", GREEN},
    {"creature creatures dino species collection roster paw wildling", "paw", GREEN},
    {"drone expedition expeditions launch", "quadcopter", BLUE},
    {"dart darts", "near-me", RED},
    {"battery", "battery-80", GREEN},
    {"batteryhalf", "battery-50", GOLD},
    {"batterylow", "battery-20", RED},
    {"distance range", "map-marker-radius", BLUE},
    {"compass tracker", "compass", BLUE},
    {"sanctuary sanctuaries nature", "pine-tree", GREEN},
    {"isle isles", "beach", GOLD},
    {"tour tours", "road-variant", GREY},
    // People
    {"player profile account gamer avatar pseudo", "account", BLUE},
    {"opponent enemy rival", "account", RED},
    {"friend friends member members team guild alliance players lobby match", "account-multiple", BLUE},
    {"chat message messages", "message-text", BLUE},
    {"mail inbox mailbox letter", "email", BLUE},
    {"inventory bag", "briefcase", ORANGE},
    {"vote like emote", "thumb-up", GREEN},
    // Doing something
    {"close exit wrong failed", "close", WHITE},
    {"back previous prev left", "arrow-left", WHITE},
    {"next right arrow go", "arrow-right", WHITE},
    {"pointer", "cursor-pointer", WHITE},
    {"info description question help", "help", WHITE},
    {"settings options", "settings", GREY},
    {"store shop buy cart offer offers", "cart", GREEN},
    {"news notification notifications alert", "bell", GOLD},
    {"report", "flag", RED},
    {"mission missions quest objective campaign", "flag", ORANGE},
    {"guide", "directions", GREEN},
    {"calendar day season", "calendar-check", ORANGE},
    {"pass", "stairs", GOLD},
    {"sun", "white-balance-sunny", GOLD},
    {"moon", "weather-night", PURPLE},
    {"sunset", "weather-sunset", ORANGE},
    {"pastsun", "white-balance-sunny", GREY},
    {"pastmoon", "weather-night", GREY},
    {"pastsunset", "weather-sunset", GREY},
    {"time timer clock cooldown duration pending", "timer-sand", WHITE},
    {"lock locked disabled", "lock", GREY},
    {"unlock unlocked", "lock-open", GREEN},
    {"infinity infinite always", "repeat", GOLD},
    {"dot bullet", "checkbox-blank-circle", WHITE},
    {"search find zoom", "magnify", WHITE},
    {"package", "package-variant", ORANGE},
    {"filter", "filter", WHITE},
    {"sort sorting", "sort", WHITE},
    {"edit rename", "pencil", WHITE},
    {"fold", "chevron-up", WHITE},
    {"unfold", "chevron-down", WHITE},
    {"delete remove wipe", "delete", WHITE},
    {"refresh reset retry reload reroll rescan restart wheel loading", "refresh", WHITE},
    {"share send invite", "share-variant", WHITE},
    {"music sound audio mute", "volume-high", WHITE},
    {"silenced", "volume-off", RED},
    {"warning caution", "alert", ORANGE},
    {"camera photo screenshot picture", "camera", WHITE},
    {"film video spin", "video", RED},
    {"stop", "stop", WHITE},
    {"upgrade evolve", "arrow-up-bold", GREEN},
    {"add increment increase plus create", "plus", WHITE},
    {"decrement decrease minus", "minus", WHITE},
    {"check checkmark completed complete done success ready", "check", GREEN},
    {"play start", "play", WHITE},
};

// For names without a known word.
constexpr const char* OTHERS[] = {
    "leaf",   "flash", "water",  "fire",    "weather-windy", "paw",           "bone",
    "flower", "eye",   "anchor", "hexagon", "weather-snowy", "weather-night", "white-balance-sunny",
    "terrain"};

const std::unordered_map<std::string, const Entry*>& EntriesByWord() {
  static const std::unordered_map<std::string, const Entry*> byWord = [] {
    std::unordered_map<std::string, const Entry*> made;
    for (const Entry& entry : ENTRIES) {
      std::istringstream words(entry.Words);
      for (std::string word; words >> word;) made[word] = &entry;
    }
    return made;
  }();
  return byWord;
}

}  // namespace

// The last known word says what something is, but "boost" only what it does: an attack boost is about attacks. Of
// catalysts, the kind matters.
Symbol SymbolFor(const std::string& name) {
  std::istringstream words(ReadableName(name));
  const Entry* found = nullptr;
  for (std::string word; words >> word;) {
    word[0] = char(word[0] | 0x20);
    const auto entry = EntriesByWord().find(word);
    const bool isVague = found && (word.starts_with("boost") || word == "catalyst");
    if (entry != EntriesByWord().end() && !isVague) found = entry->second;
  }
  return found ? Symbol{found->Name, found->Colour} : Symbol();
}

Symbol AnySymbolFor(const std::string& name) {
  if (const Symbol known = SymbolFor(name); !known.Name.empty()) return known;
  constexpr Colour COLOURS[] = {GOLD, RED, GREEN, BLUE, PINK, PURPLE, ORANGE};
  uint32_t hash = 2166136261u;
  // The parts of a list are numbered, and look alike.
  for (const char letter : name.substr(0, name.find_last_not_of(" 0123456789") + 1)) {
    hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
  }
  return {OTHERS[hash % std::size(OTHERS)], COLOURS[hash / 64 % std::size(COLOURS)]};
}

std::string NameOfSprite(const std::string& sprite) {
  // As the sprite sheet of the texts has them.
  constexpr const char* NUMBERED[] = {"lock",     "gems",     "coins", "dna",      "dna", "unlock",
                                      "infinity", "trophies", "time",  "infinity", "dot"};
  if (sprite == "19") return "dart";
  if (sprite == "20") return "premium_darts";
  if (sprite == "23") return "token";
  const bool isNumber = !sprite.empty() && sprite.find_first_not_of("0123456789") == sprite.npos;
  const size_t number = isNumber && sprite.size() < 3 ? std::stoul(sprite) : std::size(NUMBERED);
  return number < std::size(NUMBERED) ? NUMBERED[number] : sprite;
}

Symbol SymbolOfSprite(const std::string& sprite) { return AnySymbolFor(NameOfSprite(sprite)); }

std::vector<std::string> AllSymbols() {
  std::vector<std::string> names(std::begin(OTHERS), std::end(OTHERS));
  for (const Entry& entry : ENTRIES) names.push_back(entry.Name);
  return names;
}

}  // namespace Engine
