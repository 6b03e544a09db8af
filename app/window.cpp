#include "app/window.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <cmath>
#include <optional>

#include "app/mouse.h"
#include "app/walk.h"
#include "engine/core/log.h"
#include "engine/device/afterimage.h"
#include "engine/device/arrow_keys.h"
#include "engine/device/device.h"
#include "engine/device/motion.h"
#include "engine/device/window_mode.h"
#include "engine/interface/input_field.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

constexpr int HEIGHT = 960, TITLE_BAR = 48;
constexpr Uint32 FADING_TIME = 140;  // in milliseconds

// Without a display, SDL would go on in memory, where nobody sees anything.
bool HasDisplay() {
  return SDL_Init(SDL_INIT_VIDEO) == 0 && std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

void ReportArrow(Engine::World& world, SDL_Keycode key) {
  using enum Engine::Arrow;
  constexpr std::pair<SDL_Keycode, Engine::Arrow> ARROWS[] = {
      {SDLK_LEFT, Left}, {SDLK_RIGHT, Right}, {SDLK_UP, Up}, {SDLK_DOWN, Down}};
  for (const auto& [code, arrow] : ARROWS)
    if (code == key) world.Get<Engine::ArrowKeys>().Pressed.Raise(arrow);
}

// In which the player writes, or none.
Engine::Ref<Engine::InputField> FieldInUse(const Engine::InterfaceInput& input) {
  const auto selected = input.Selected();
  const auto field = selected ? selected->Get<Engine::InputField>() : nullptr;
  return field && field->IsFocused() ? field : nullptr;
}

// What was copied elsewhere, into the field in which the player writes.
void Paste(Engine::InterfaceInput& input) {
  const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), &SDL_free);
  if (copied) input.Type(copied.get());
}

void PressKey(Engine::World& world, Engine::InterfaceInput& input, const SDL_Keysym& key) {
  const auto field = FieldInUse(input);
  // As on a phone, the first one only ends the writing, and what is written stays.
  if (key.sym == SDLK_ESCAPE) field && !field->GetText().empty() ? field->LoseFocus() : input.PressBack();
  if (key.sym == SDLK_BACKSPACE) input.PressBackspace();
  if (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) input.PressReturn();
  if (key.sym == SDLK_a && (key.mod & KMOD_CTRL) && field) field->SelectAll();
  if (key.sym == SDLK_v && (key.mod & KMOD_CTRL)) Paste(input);
  ReportArrow(world, key.sym);
}

// Whoever looks through the camera walks in his room, not through the town; who writes, or reads another page, stands still.
void FollowArrows(Engine::World& world, Walk& walk) {
  const Uint8* const keys = SDL_GetKeyboardState(nullptr);
  const auto axis = [keys](SDL_Scancode less, SDL_Scancode more) {
    return float(keys[more]) - float(keys[less]);
  };
  Engine::Vector2 way{axis(SDL_SCANCODE_LEFT, SDL_SCANCODE_RIGHT), axis(SDL_SCANCODE_DOWN, SDL_SCANCODE_UP)};
  if (FieldInUse(Engine::InterfaceInput::Of(world))) way = {};
  auto& motion = world.Get<Engine::DeviceMotion>();
  motion.Way = motion.IsFollowed ? way : Engine::Vector2();
  const bool isOnOtherPage = ScrollRectSnap::IsValid() && !ScrollRectSnap::IsAt(MainMenuIndexes::MAP_INDEX);
  walk.SetKeys(motion.IsFollowed || isOnOtherPage ? Engine::Vector2() : way);
}

// SDL would keep the screen lit, and unlocked, as long as there is a window.
void FollowSleepTimeout(Engine::World& world) {
  const bool staysLit =
      world.HasFocus() && world.Get<Engine::Device>().Screen.SleepTimeout == Engine::Screen::NEVER_SLEEP;
  staysLit ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}  // namespace

struct Window::Display {
  ~Display() {
    for (SDL_Texture* const texture : {Texture, Afterimage, Spare})
      if (texture) SDL_DestroyTexture(texture);
    if (Renderer) SDL_DestroyRenderer(Renderer);
    if (Handle) SDL_DestroyWindow(Handle);
    SDL_Quit();
  }
  // The interface counts from the lower left corner.
  Engine::Vector2 ToScreen(int x, int y) const { return {float(x), Units.Y - float(y)}; }

  // Whatever the window's proportions are, the picture keeps its own, and has the pixels that are seen. SDL
  // tells the pointer's place in the interface's units.
  void Fit(Engine::Vector2 units) {
    if (units != Units) SDL_RenderSetLogicalSize(Renderer, int(units.X), int(units.Y));
    Units = units;
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(Renderer, &width, &height);
    const float scale = std::min(float(width) / units.X, float(height) / units.Y);
    // In the screen's proportions: what is painted would end below the upper edge otherwise.
    width = std::max(int(std::lround(units.X * scale)), 1);
    height = std::max(int(std::lround(units.Y * float(width) / units.X)), 1);
    if (Picture && Picture->Width() == width && Picture->Height() == height) return;
    for (SDL_Texture** const texture : {&Texture, &Afterimage, &Spare}) {
      if (*texture) SDL_DestroyTexture(*texture);
      const int access = texture == &Texture ? SDL_TEXTUREACCESS_STREAMING : SDL_TEXTUREACCESS_TARGET;
      *texture = SDL_CreateTexture(Renderer, SDL_PIXELFORMAT_RGBA32, access, width, height);
      SDL_SetTextureBlendMode(*texture, SDL_BLENDMODE_BLEND);
    }
    Picture.emplace(width, height);
    Shown.reset();
    HasFrame = false;
    Opacity = 0;
  }

  // What is on the screen: the last frame, which the texture still has, below what fades over it. A frame that was there
  // for a moment between two scenes has hardly been seen, and doesn't stay either.
  void LeaveAfterimage() {
    if (!HasFrame) return;
    SDL_SetRenderTarget(Renderer, Spare);
    Draw();
    SDL_SetRenderTarget(Renderer, nullptr);
    std::swap(Afterimage, Spare);
    FadedAt = SDL_GetTicks();
    Opacity = 255;
  }

  // The frame, and what fades over it.
  void Draw() {
    SDL_RenderClear(Renderer);
    SDL_RenderCopy(Renderer, Texture, nullptr, nullptr);
    if (Opacity == 0) return;
    SDL_SetTextureAlphaMod(Afterimage, Opacity);
    SDL_RenderCopy(Renderer, Afterimage, nullptr, nullptr);
  }

  void Present() {
    HasFrame = true;
    IsUncovered = false;
    const Uint32 now = SDL_GetTicks();
    // A long frame, such as one in which a scene is loaded, doesn't end it unseen.
    const Uint32 passed = std::min(now - std::exchange(FadedAt, now), FADING_TIME / 4);
    Opacity -= std::min(Opacity, Uint8(255 * passed / FADING_TIME));
    Draw();
    SDL_RenderPresent(Renderer);
  }
  bool IsFading() const { return Opacity > 0; }

  SDL_Window* Handle = nullptr;
  SDL_Renderer* Renderer = nullptr;
  SDL_Texture *Texture = nullptr, *Afterimage = nullptr, *Spare = nullptr;
  bool HasFrame = false;
  Uint8 Opacity = 0;         // of the afterimage, as it is seen
  bool IsUncovered = false;  // the desktop may have lost what it shows
  Uint32 FadedAt = 0, ShownAt = 0;
  std::optional<Engine::Picture> Picture;
  std::optional<Engine::Drawing> Shown;  // on it
  Engine::Vector2 Units;
  bool IsFullScreen = false;
};

Window::Window(std::unique_ptr<Display> display) : _display(std::move(display)) {}
Window::~Window() = default;

Engine::PixelSize Window::SizeFor(Engine::PixelSize screen, int heightOfDesktop) {
  const int height = std::clamp(heightOfDesktop - TITLE_BAR, TITLE_BAR, HEIGHT);
  return {std::max(height * screen.Width / screen.Height, 1), height};
}

std::unique_ptr<Window> Window::Open(Engine::PixelSize screen) {
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  // The click with which the player comes back from another window counts, as everywhere on his desktop.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  auto display = std::make_unique<Display>();
  if (!HasDisplay()) return nullptr;
  SDL_Rect desktop{0, 0, 0, HEIGHT + TITLE_BAR};
  SDL_GetDisplayUsableBounds(0, &desktop);
  const auto [width, height] = SizeFor(screen, desktop.h);
  display->Handle = SDL_CreateWindow("Fenrix", desktop.x + std::max(desktop.w - width, 0) / 2,
                                     desktop.y + std::max(desktop.h - height - TITLE_BAR, 0) / 2, width,
                                     height, SDL_WINDOW_RESIZABLE);
  if (display->Handle) display->Renderer = SDL_CreateRenderer(display->Handle, -1, 0);
  if (!display->Renderer) {
    Engine::LogWarning("App", std::string("No window: ") + SDL_GetError());
    return nullptr;
  }
  return std::unique_ptr<Window>(new Window(std::move(display)));
}

void Window::ReadInput(Engine::World& world, Walk& walk) {
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(world);
  Mouse& mouse = world.Get<Mouse>();
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    switch (event.type) {
      case SDL_QUIT:
        world.Quit();
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_RIGHT) {
          if (!mouse.PressRight()) walk.GoTo(_display->ToScreen(event.button.x, event.button.y));
          break;
        }
        if (event.button.button == SDL_BUTTON_LEFT)
          mouse.Press(_display->ToScreen(event.button.x, event.button.y));
        break;
      case SDL_MOUSEMOTION:
        mouse.MoveTo(_display->ToScreen(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_RIGHT) mouse.ReleaseRight();
        if (event.button.button == SDL_BUTTON_LEFT) mouse.Release();
        break;
      case SDL_MOUSEWHEEL:
        mouse.Scroll(float(event.wheel.y));
        break;
      case SDL_TEXTINPUT:
        input.Type(event.text.text);
        break;
      case SDL_KEYDOWN:
        if (!event.key.repeat || event.key.keysym.sym != SDLK_ESCAPE)
          PressKey(world, input, event.key.keysym);
        break;
      case SDL_WINDOWEVENT:
        _display->IsUncovered = true;
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) world.SetFocus(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) world.SetFocus(false);
        break;
      default:
        break;
    }
  }
  // A window comes back in several ways, of which each has an event of its own.
  world.SetPaused(IsMinimised() && !world.Get<Engine::WindowMode>().RunsInBackground);
  FollowSleepTimeout(world);
  FollowArrows(world, walk);
  mouse.Step();
}

void Window::ComeToFront() {
  SDL_RestoreWindow(_display->Handle);
  SDL_RaiseWindow(_display->Handle);
}

bool Window::IsMinimised() const { return SDL_GetWindowFlags(_display->Handle) & SDL_WINDOW_MINIMIZED; }

// Beside the window in which the player works, one picture a second is enough, unless a battle goes on there.
bool Window::NeedsPicture(const Engine::World& world) const {
  constexpr Uint32 WITHOUT_FOCUS = 1000;  // milliseconds
  if (IsMinimised()) return false;
  return world.HasFocus() || world.Clock.Scale > 0 || _display->IsUncovered ||
         SDL_GetTicks() - _display->ShownAt >= WITHOUT_FOCUS;
}

void Window::Show(Engine::World& world) {
  if (!NeedsPicture(world)) return;
  Display& display = *_display;
  display.ShownAt = SDL_GetTicks();
  // What the game copies can be pasted elsewhere.
  if (const std::string copied = std::exchange(world.Get<Engine::Device>().Clipboard, ""); !copied.empty())
    SDL_SetClipboardText(copied.c_str());
  if (const bool isFull = world.Get<Engine::WindowMode>().IsFullScreen; isFull != display.IsFullScreen)
    SDL_SetWindowFullscreen(display.Handle,
                            (display.IsFullScreen = isFull) ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  display.Fit(Engine::InterfaceSystem::Of(world).ScreenSize);
  const bool looksDifferent = Engine::Painter::Paint(world, *display.Picture, display.Shown);
  if (world.Get<Engine::Afterimage>().Take()) display.LeaveAfterimage();
  if (!world.HasFocus()) display.Opacity = 0;  // at one picture a second, nothing fades
  if (looksDifferent)
    SDL_UpdateTexture(display.Texture, nullptr, display.Picture->Row(0), display.Picture->Width() * 4);
  if (looksDifferent || display.IsFading() || display.IsUncovered) display.Present();
}

}  // namespace Zal
