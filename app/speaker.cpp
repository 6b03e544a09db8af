#include "app/speaker.h"

#include <SDL2/SDL.h>

#include "engine/audio/mixer.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

void Mix(void* mixer, Uint8* stream, int bytes) {
  static_cast<Engine::Mixer*>(mixer)->Mix({reinterpret_cast<float*>(stream), size_t(bytes) / sizeof(float)});
}

}  // namespace

Speaker::Speaker(Engine::World& world) {
  Engine::Mixer& mixer = world.Get<Engine::Mixer>();
  SDL_AudioSpec wanted = {};
  wanted.freq = Engine::Sound::RATE;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 512;
  wanted.callback = &Mix;
  wanted.userdata = &mixer;
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (_device == 0) {
    Engine::LogWarning("App", std::string("No sound: ") + SDL_GetError());
    return;
  }
  mixer.Listen();
  SDL_PauseAudioDevice(_device, 0);
}

Speaker::~Speaker() {
  if (_device != 0) SDL_CloseAudioDevice(_device);
}

}  // namespace Zal
