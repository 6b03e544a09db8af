#include "app/options.h"

#include "base/values/numbers.h"
#include "engine/core/error.h"

namespace Zal {

const char* Options::Help() {
  return "./play [OPTION...]\n"
         "  --frames N        run N frames without a window, then end\n"
         "  --to-main-menu    end as soon as the main menu is there; fail when the frames are over before\n"
         "  --picture FILE    draw the last frame to a PNG file\n"
         "  --walk FILE       walk a recorded track, of lines \"SECONDS LATITUDE LONGITUDE\"\n"
         "  --home FOLDER     keep accounts, settings and caches there\n"
         "  --level N         play as somebody of this level, with the creatures that he would have\n"
         "  --rich            play as somebody who has as much of everything as play can bring\n"
         "  --backend STATE   let the backend be offline, retired or stopped\n"
         "  --backend-only    run the backend alone, and tell how to play on it\n"
         "  --server H:PORT   play on another backend, whose web services are there\n"
         "  --trust FILE      trust servers whose certificates this authority (PEM) has signed\n"
         "  --help            show this\n";
}

namespace {

int ReadNumber(const std::string& option, const std::string& value, int64_t most) {
  const std::optional<int64_t> number = Orvex::ParseInteger(value);
  if (!number || *number < 1 || *number > most)
    throw Engine::ArgumentError(option + " needs a number from 1 on.");
  return static_cast<int>(*number);
}

Backend::Beginning& PlayerOf(Options& options) {
  if (!options.Player) options.Player.emplace();
  return *options.Player;
}

}  // namespace

Options Options::Parse(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); i++) {
    const std::string& name = arguments[i];
    const auto value = [&] {
      if (++i == arguments.size()) throw Engine::ArgumentError(name + " needs a value.");
      return arguments[i];
    };
    if (name == "--help") {
      options.ShowsHelp = true;
    } else if (name == "--frames") {
      options.Frames = ReadNumber(name, value(), 100'000'000);
    } else if (name == "--level") {
      PlayerOf(options).Level = ReadNumber(name, value(), 1000);
    } else if (name == "--rich") {
      PlayerOf(options).Fortune = Backend::Fortune::Rich;
    } else if (name == "--to-main-menu") {
      options.EndsInMainMenu = true;
    } else if (name == "--picture") {
      options.Picture = value();
    } else if (name == "--walk") {
      options.Track = value();
    } else if (name == "--home") {
      options.Home = value();
    } else if (name == "--backend-only") {
      options.IsBackendOnly = true;
    } else if (name == "--server") {
      options.Server = value();
    } else if (name == "--trust") {
      options.Trust = value();
    } else if (name == "--backend") {
      options.Backend = value();
    } else {
      throw Engine::ArgumentError("There is no option " + name + ". ./play --help lists them.");
    }
  }
  if (options.Player && !options.Server.empty())
    throw Engine::ArgumentError("--level and --rich are for the backend on this machine.");
  return options;
}

}  // namespace Zal
