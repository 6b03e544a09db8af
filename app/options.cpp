#include "app/options.h"

#include <algorithm>
#include <filesystem>

#include "base/values/numbers.h"
#include "core/developers/debug_options.h"
#include "engine/core/error.h"

namespace Zal {

namespace {

// An option as it was given.
struct Given {
  const std::string& Name;
  std::string Value;

  int Number(int64_t most, int64_t least = 1) const {
    const std::optional<int64_t> number = Orvex::ParseInteger(Value);
    if (!number || *number < least || *number > most)
      throw Engine::ArgumentError(Name + " needs a number from " + std::to_string(least) + " to " +
                                  std::to_string(most) + ".");
    return static_cast<int>(*number);
  }
  // Seen from where the player has typed it.
  std::string Path() const { return Value.empty() ? "" : std::filesystem::absolute(Value).string(); }
  std::string Country() const {
    const auto isLetter = [](char letter) { return letter >= 'A' && letter <= 'Z'; };
    if (Value.size() != 2 || !std::ranges::all_of(Value, isLetter))
      throw Engine::ArgumentError(Name + " needs a country's code of two capital letters, such as US or DE.");
    return Value;
  }
};

Backend::Beginning& PlayerOf(Options& options) {
  if (!options.Player) options.Player.emplace();
  return *options.Player;
}

struct Option {
  std::string_view Name, Value;  // a value of its own has a name here
  std::string_view Help;
  void (*Take)(Options&, const Given&);
};

// The scenario after those that play the game.
constexpr int CREATURE_CHECK = 3;

constexpr Option OPTIONS[] = {
    {"--frames", "N", "run N frames without a window, then end",
     [](Options& options, const Given& given) { options.Frames = given.Number(100'000'000); }},
    {"--to-main-menu", "", "end as soon as the main menu is there; fail when the frames are over before",
     [](Options& options, const Given&) { options.EndsInMainMenu = true; }},
    {"--scenario", "N",
     "play by itself, without a window, and fail when a step does: 0 starts the game, 1 plays it, 2 visits an isle",
     [](Options& options, const Given& given) { options.Scenario = given.Number(CREATURE_CHECK - 1, 0); }},
    {"--check-creatures", "",
     "check the models of all creatures, without a window, and fail when one has a fault",
     [](Options& options, const Given&) { options.Scenario = CREATURE_CHECK; }},
    {"--picture", "FILE", "draw the last frame to a PNG file",
     [](Options& options, const Given& given) { options.Picture = given.Path(); }},
    {"--walk", "FILE", "walk a recorded track, of lines \"SECONDS LATITUDE LONGITUDE\"",
     [](Options& options, const Given& given) { options.Track = given.Path(); }},
    {"--link", "LINK",
     "open a link, such as news, mail, campaign, raid or market; in the game that runs, if one does",
     [](Options& options, const Given& given) { options.Link = given.Value; }},
    {"--home", "FOLDER", "keep accounts, settings and caches there",
     [](Options& options, const Given& given) { options.Home = given.Path(); }},
    {"--accounts", "FOLDER", "keep the player's accounts at other services there, for several homes",
     [](Options& options, const Given& given) { options.Accounts = given.Path(); }},
    {"--level", "N", "play as somebody of this level, with the creatures that he would have",
     [](Options& options, const Given& given) { PlayerOf(options).Level = given.Number(1000); }},
    {"--rich", "", "play as somebody who has as much of everything as play can bring",
     [](Options& options, const Given&) { PlayerOf(options).Fortune = Backend::Fortune::Rich; }},
    {"--order", "ITEM",
     "find an item of the store, such as store_gems_sack, as if it had been bought on the web",
     [](Options& options, const Given& given) { options.WebOrder = given.Value; }},
    {"--backend", "STATE", "let the backend be offline, retired or stopped",
     [](Options& options, const Given& given) { options.Backend = given.Value; }},
    {"--country", "CODE",
     "play in this country; the law of some, such as US and DE, has players asked for their age",
     [](Options& options, const Given& given) { options.Country = given.Country(); }},
    {"--developer", "", "with the menus of developers, and a backend that obeys them",
     [](Options&, const Given&) {
       if (!DebugOptions::IsCheatEnabled())
         throw Engine::ArgumentError("This client is for players. ./play --developer builds the other one.");
     }},
    {"--backend-only", "", "run the backend alone, and tell how to play on it",
     [](Options& options, const Given&) { options.IsBackendOnly = true; }},
    {"--server", "H:PORT", "play on another backend, whose web services are there",
     [](Options& options, const Given& given) { options.Server = given.Value; }},
    {"--trust", "FILE", "trust servers whose certificates this authority (PEM) has signed",
     [](Options& options, const Given& given) { options.Trust = given.Path(); }},
    {"--help", "", "show this", [](Options& options, const Given&) { options.ShowsHelp = true; }},
};

}  // namespace

std::string Options::Help() {
  constexpr size_t WIDTH = 18;
  std::string help = "./play [OPTION...]\n";
  for (const Option& option : OPTIONS) {
    std::string name(option.Name);
    if (!option.Value.empty()) name.append(" ").append(option.Value);
    name.resize(std::max(name.size() + 1, WIDTH), ' ');
    help.append("  ").append(name).append(option.Help).append("\n");
  }
  help +=
      "\nThe whole log of the last few starts is in the folder \"logs\" of the game's home, such as ~/.local/share/fenrix/logs.\n";
  return help;
}

Options Options::Parse(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); i++) {
    const std::string& name = arguments[i];
    const auto option = std::ranges::find(OPTIONS, name, &Option::Name);
    if (option == std::end(OPTIONS))
      throw Engine::ArgumentError("There is no option " + name + ". ./play --help lists them.");
    Given given{name};
    if (!option->Value.empty()) {
      if (++i == arguments.size()) throw Engine::ArgumentError(name + " needs a value.");
      given.Value = arguments[i];
    }
    option->Take(options, given);
  }
  // Whoever sits at a window meets what new players meet.
  if (options.Country.empty() && options.HasWindow() && options.Server.empty()) options.Country = "US";
  // Missions open on the third level, isles on the tenth.
  constexpr int32_t LEVELS[] = {1, 3, 10, 1};
  if (options.Scenario && options.Server.empty() && !options.Player)
    options.Player = Backend::Beginning{.Level = LEVELS[*options.Scenario]};
  if (!options.Server.empty() && (options.Player || !options.Country.empty() || !options.WebOrder.empty()))
    throw Engine::ArgumentError(
        "--level, --rich, --order and --country are for the backend on this machine.");
  return options;
}

}  // namespace Zal
