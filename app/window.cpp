#include "app/window.h"

#include <SDL2/SDL.h>

#include "engine/core/log.h"
#include "engine/interface/interface_input.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {
constexpr int WIDTH = 540, HEIGHT = 960;
}

struct Window::Display {
  ~Display() {
    if (Picture) SDL_DestroyTexture(Picture);
    if (Renderer) SDL_DestroyRenderer(Renderer);
    if (Handle) SDL_DestroyWindow(Handle);
    SDL_Quit();
  }
  // The interface counts from the lower left corner, in units of its own screen.
  Engine::Vector2 ToScreen(int x, int y) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(Handle, &width, &height);
    return {float(x) * PictureWidth / float(width), float(height - y) * PictureHeight / float(height)};
  }

  SDL_Window* Handle = nullptr;
  SDL_Renderer* Renderer = nullptr;
  SDL_Texture* Picture = nullptr;
  int PictureWidth = 1080, PictureHeight = 1920;
};

Window::Window(std::unique_ptr<Display> display) : _display(std::move(display)) {}
Window::~Window() = default;

std::unique_ptr<Window> Window::Open() {
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  if (SDL_Init(SDL_INIT_VIDEO) != 0) {
    Engine::LogInfo("App", std::string("No window: ") + SDL_GetError());
    return nullptr;
  }
  auto display = std::make_unique<Display>();
  display->Handle = SDL_CreateWindow("Fenrix", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, WIDTH, HEIGHT,
                                     SDL_WINDOW_RESIZABLE);
  if (display->Handle) display->Renderer = SDL_CreateRenderer(display->Handle, -1, 0);
  if (!display->Renderer) {
    Engine::LogWarning("App", std::string("No window: ") + SDL_GetError());
    return nullptr;
  }
  return std::unique_ptr<Window>(new Window(std::move(display)));
}

void Window::ReadInput(Engine::World& world) {
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(world);
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    switch (event.type) {
      case SDL_QUIT:
        world.Quit();
        break;
      case SDL_MOUSEBUTTONDOWN:
        input.Press(_display->ToScreen(event.button.x, event.button.y));
        break;
      case SDL_MOUSEMOTION:
        input.MoveTo(_display->ToScreen(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEBUTTONUP:
        input.Release();
        break;
      case SDL_MOUSEWHEEL:
        input.Scroll({0, float(event.wheel.y)});
        break;
      case SDL_TEXTINPUT:
        input.Type(event.text.text);
        break;
      case SDL_KEYDOWN:
        if (event.key.keysym.sym == SDLK_ESCAPE) input.PressBack();
        if (event.key.keysym.sym == SDLK_BACKSPACE) input.PressBackspace();
        if (event.key.keysym.sym == SDLK_RETURN) input.PressReturn();
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) world.SetFocus(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) world.SetFocus(false);
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) world.SetPaused(true);
        if (event.window.event == SDL_WINDOWEVENT_RESTORED) world.SetPaused(false);
        break;
      default:
        break;
    }
  }
}

void Window::Show(Engine::World& world) {
  const Engine::Picture picture = Engine::Painter::Paint(world);
  Display& display = *_display;
  if (!display.Picture || picture.Width() != display.PictureWidth ||
      picture.Height() != display.PictureHeight) {
    if (display.Picture) SDL_DestroyTexture(display.Picture);
    display.PictureWidth = picture.Width();
    display.PictureHeight = picture.Height();
    display.Picture = SDL_CreateTexture(display.Renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STREAMING,
                                        picture.Width(), picture.Height());
  }
  SDL_UpdateTexture(display.Picture, nullptr, picture.Row(0), picture.Width() * 4);
  SDL_RenderCopy(display.Renderer, display.Picture, nullptr, nullptr);
  SDL_RenderPresent(display.Renderer);
}

}  // namespace Zal
