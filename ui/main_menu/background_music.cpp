#include "ui/main_menu/background_music.h"

#include "content/audio/global_music_player.h"
#include "content/audio/play_level_music.h"
#include "data/records/battles/day_night_arena.h"
#include "engine/scene/world.h"
#include "events/audio_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/map_events.h"

namespace Zal {

constexpr double BETWEEN_LOOKS = 10;  // seconds
constexpr float FADE = 1;             // seconds

struct BackgroundMusic::Tracks {
  Engine::Ptr<AudioEvent> Opening = MakeMusic("Sfx_Game_Opening", MusicEnd::Ends);
  Engine::Ptr<AudioEvent> Menu = MakeMusic("Music_Menu");
  Engine::Ptr<AudioEvent> Day = MakeMusic("Music_Map_Day"), Night = MakeMusic("Music_Map_Night");
  bool IsOpeningPlayed = false;
};

void BackgroundMusic::OnEnabled() {
  _listeners.Add(EventDelegate::MapCreatedEvent, this, &BackgroundMusic::PlayOpening);
  _listeners.Add(EventDelegate::MapNotCreatedEvent, this, &BackgroundMusic::PlayOpening);
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    _isOnMap = page == MainMenuScene::Radar;
    if (GetWorld().Get<Tracks>().IsOpeningPlayed) Play();
  });
  if (GetWorld().Get<Tracks>().IsOpeningPlayed) Play();
  _following = Start(FollowSun());
}

// Wherever another music plays meanwhile, it goes on.
Engine::Routine BackgroundMusic::FollowSun() {
  const Tracks& tracks = GetWorld().Get<Tracks>();
  for (;;) {
    co_await Engine::UnscaledSeconds(BETWEEN_LOOKS);
    const GlobalMusicPlayer& player = GlobalMusicPlayer::Instance();
    if (_isOnMap && (player.IsPlaying(tracks.Day) || player.IsPlaying(tracks.Night))) Play();
  }
}

void BackgroundMusic::PlayOpening() {
  Tracks& tracks = GetWorld().Get<Tracks>();
  if (std::exchange(tracks.IsOpeningPlayed, true)) return;
  GlobalMusicPlayer::Instance().StopMusic(1);  // only what begins by itself tells when it has ended
  GlobalMusicPlayer::Instance().PlayMusic(tracks.Opening, 1, [self = Engine::Ref(*this)] {
    if (self) self->Play();
  });
}

void BackgroundMusic::Play() {
  const Tracks& tracks = GetWorld().Get<Tracks>();
  const auto& music = !_isOnMap ? tracks.Menu : DayNightArena::IsDay() ? tracks.Day : tracks.Night;
  GlobalMusicPlayer& player = GlobalMusicPlayer::Instance();
  if (player.IsPlaying(music)) return;
  // Softly also where nothing played before: who comes back to another page only passes the map.
  const bool isFirst = !player.IsPlayingMusic() && player.IsMusicSettingOn();
  const int32_t id = player.PlayMusic(music, FADE);
  if (isFirst && AudioManager::IsIdValid(id)) AudioManager::Instance().Play(id, FADE);
  EventDelegate::FireBackgroundMusicPlayed();
}

}  // namespace Zal
