#include "app/options.h"

#include "base/values/numbers.h"
#include "engine/core/error.h"

namespace Zal {

const char* Options::Help() {
  return "./play [OPTION...]\n"
         "  --frames N        run N frames without a window, then end\n"
         "  --to-main-menu    end as soon as the main menu is there; fail when the frames are over before\n"
         "  --picture FILE    draw the last frame to a PNG file\n"
         "  --home FOLDER     keep accounts, settings and caches there\n"
         "  --backend STATE   let the backend be offline, retired or stopped\n"
         "  --backend-only    run the backend alone, and tell how to play on it\n"
         "  --server H:PORT   play on another backend, whose web services are there\n"
         "  --trust FILE      trust servers whose certificates this authority (PEM) has signed\n"
         "  --help            show this\n";
}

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
      const std::optional<int64_t> frames = Orvex::ParseInteger(value());
      if (!frames || *frames < 1 || *frames > 100'000'000) {
        throw Engine::ArgumentError("--frames needs a number from 1 on.");
      }
      options.Frames = static_cast<int>(*frames);
    } else if (name == "--to-main-menu") {
      options.EndsInMainMenu = true;
    } else if (name == "--picture") {
      options.Picture = value();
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
  return options;
}

}  // namespace Zal
