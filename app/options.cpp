#include "app/options.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "engine/core/error.h"

namespace Zal {

namespace {

// An option as it was given.
struct Given {
  const std::string& Name;
  std::string Value;

  int Number(int64_t most) const {
    const std::optional<int64_t> number = Orvex::ParseInteger(Value);
    if (!number || *number < 1 || *number > most)
      throw Engine::ArgumentError(Name + " needs a number from 1 on.");
    return static_cast<int>(*number);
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

constexpr Option OPTIONS[] = {
    {"--frames", "N", "run N frames without a window, then end",
     [](Options& options, const Given& given) { options.Frames = given.Number(100'000'000); }},
    {"--to-main-menu", "", "end as soon as the main menu is there; fail when the frames are over before",
     [](Options& options, const Given&) { options.EndsInMainMenu = true; }},
    {"--picture", "FILE", "draw the last frame to a PNG file",
     [](Options& options, const Given& given) { options.Picture = given.Value; }},
    {"--walk", "FILE", "walk a recorded track, of lines \"SECONDS LATITUDE LONGITUDE\"",
     [](Options& options, const Given& given) { options.Track = given.Value; }},
    {"--link", "LINK", "start by a link, such as news, mail, campaign, raid or market",
     [](Options& options, const Given& given) { options.Link = given.Value; }},
    {"--home", "FOLDER", "keep accounts, settings and caches there",
     [](Options& options, const Given& given) { options.Home = given.Value; }},
    {"--level", "N", "play as somebody of this level, with the creatures that he would have",
     [](Options& options, const Given& given) { PlayerOf(options).Level = given.Number(1000); }},
    {"--rich", "", "play as somebody who has as much of everything as play can bring",
     [](Options& options, const Given&) { PlayerOf(options).Fortune = Backend::Fortune::Rich; }},
    {"--backend", "STATE", "let the backend be offline, retired or stopped",
     [](Options& options, const Given& given) { options.Backend = given.Value; }},
    {"--country", "CODE",
     "play in this country; the law of some, such as US and DE, has players asked for their age",
     [](Options& options, const Given& given) { options.Country = given.Value; }},
    {"--backend-only", "", "run the backend alone, and tell how to play on it",
     [](Options& options, const Given&) { options.IsBackendOnly = true; }},
    {"--server", "H:PORT", "play on another backend, whose web services are there",
     [](Options& options, const Given& given) { options.Server = given.Value; }},
    {"--trust", "FILE", "trust servers whose certificates this authority (PEM) has signed",
     [](Options& options, const Given& given) { options.Trust = given.Value; }},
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
  if (options.Country.empty() && !options.Frames && options.Server.empty()) options.Country = "US";
  if (!options.Server.empty() && (options.Player || !options.Country.empty()))
    throw Engine::ArgumentError("--level, --rich and --country are for the backend on this machine.");
  return options;
}

}  // namespace Zal
