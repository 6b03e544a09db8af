/*
 * Tests the sound manager with its events, and the music and tap sounds that rest on it. Each test
 * plays short made-up clips in a world of its own, moves the time on with Step, and then looks at
 * the numbers, the sources or the list of active sounds. The expected volumes follow from the
 * lengths of clips and fades, so a change to one of these numbers changes the others.
 */
#include <gmock/gmock.h>

#include "content/audio/audio_manager.h"
#include "content/audio/global_music_player.h"
#include "content/audio/interface_sounds.h"
#include "content/audio/play_level_music.h"
#include "core/prefs/local_data_manager.h"
#include "engine/core/contains.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/tap.h"
#include "engine/scene/world.h"
#include "events/audio_events.h"
#include "events/settings_events.h"

namespace Zal {
namespace {

using Engine::AudioSource;

class AudioTest : public testing::Test {
 protected:
  // Each call makes a new event, which matters for limits and cross-fades, as they compare the
  // objects. Two sounds made alike are still different ones.
  static Ptr<SimpleAudioEvent> Sound(float seconds, int32_t priority = 0) {
    const auto sound = New<SimpleAudioEvent>();
    sound->Clip = New<Engine::AudioClip>("clip", seconds);
    sound->Priority = priority;
    return sound;
  }
  // The low 16 bits of a number are the index of the source, and the children were added in that
  // order. This doesn't check that the number is still valid, so an old one leads to whatever
  // plays there now.
  AudioSource& SourceOf(int32_t id) {
    return *_world.FindObject("_AudioManager")->Child(id & 0xFFFF).Get<AudioSource>();
  }

  // Must stay above _audio: members are built in this order, and the manager puts its sources into
  // the current world when it starts.
  Engine::World _world;
  AudioManager& _audio = AudioManager::Instance();
};

TEST_F(AudioTest, AShortSoundIsOverByItselfAndALongOneWhenItIsReleased) {
  int ends = 0;
  const auto count = [&ends] { ends++; };
  const int32_t once = _audio.PlayAudioEventOneOff(Sound(1), count);
  const int32_t tracked = _audio.PlayAudioEvent(Sound(1), AudioManager::Kind::Sound, nullptr, 0.5f);
  EXPECT_NEAR(SourceOf(tracked).Time(), 0.5f, 1e-5);
  // 1.5 seconds in all, past the end of both clips. Only the one-off gives its source back by
  // itself.
  _world.Step(3, 0.5f);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(AudioManager::IsIdValid(once));
  EXPECT_TRUE(AudioManager::IsIdValid(tracked));
  AudioManager::Release(tracked);
  EXPECT_FALSE(AudioManager::IsIdValid(tracked));
  // Index 0 is free again and is taken first, but the counter has gone from 1 to 3, so the number
  // differs.
  EXPECT_NE(_audio.PlayAudioEventOneOff(Sound(1)), once) << "the source is the same, the sound another";
  EXPECT_THAT(_audio.ListActiveSources(), testing::StartsWith("Sources in use: 1 of 10\n[Playing][-] clip"));
}

TEST_F(AudioTest, TheLeastImportantSoundOfItsGroupMakesRoom) {
  const auto effects = New<AudioGroup>();
  int32_t first = 0;
  for (int32_t i = 0; i < AudioManager::POOL_SIZE; i++) {
    // Fills the whole pool. The fifth sound alone has priority 1, which makes it the one to go.
    const auto sound = Sound(9, i == 4 ? 1 : 2);
    sound->Group = effects;
    const int32_t id = _audio.PlayAudioEventOneOff(sound);
    if (i == 4) first = id;
  }
  // Even priority 5 doesn't help, since this sound has no group and all the sources belong to one.
  EXPECT_EQ(_audio.PlayAudioEventOneOff(Sound(9, 5)), 0) << "no sound of its own group can go";
  const auto sound = Sound(9, 0);
  sound->Group = effects;
  EXPECT_EQ(_audio.PlayAudioEventOneOff(sound), 0);
  // An equal priority is enough to take the place; the 0 before was too low.
  sound->Priority = 1;
  EXPECT_NE(_audio.PlayAudioEventOneOff(sound), 0);
  EXPECT_FALSE(AudioManager::IsIdValid(first));
}

TEST_F(AudioTest, ASoundAndAGroupHaveTheirLimits) {
  const auto sound = Sound(9), other = Sound(9);
  // The pool has room throughout, so each refusal comes from a limit. The third start of the first
  // sound meets its own limit of 2; the second start of the other meets the group's 3, as 2 + 1
  // are there.
  sound->MaxSimultaneousSounds = 2;
  sound->Group = other->Group = New<AudioGroup>();
  sound->Group->MaxSimultaneousSounds = 3;
  EXPECT_NE(_audio.PlayAudioEvent(sound), 0);
  const int32_t second = _audio.PlayAudioEvent(sound);
  EXPECT_EQ(_audio.PlayAudioEvent(sound), 0);
  EXPECT_NE(_audio.PlayAudioEvent(other), 0);
  EXPECT_EQ(_audio.PlayAudioEvent(other), 0);
  AudioManager::Stop(second);
  EXPECT_EQ(_audio.PlayAudioEvent(other), 0) << "a stopped sound keeps its source";
  AudioManager::Release(second);
  EXPECT_NE(_audio.PlayAudioEvent(other), 0);
}

TEST_F(AudioTest, SoundsFadeAtTheirEndsAndIntoEachOther) {
  const auto loop = Sound(10);
  loop->FadeInTime = 2;
  loop->FadeOutTime = 4;
  loop->Volume = 0.8f;
  loop->Loop = true;
  const int32_t old = _audio.PlayAudioEvent(loop);
  _world.Step(0.5f);
  // 0.5 of the 2 seconds of fade in is a quarter, and a quarter of 0.8 is 0.2.
  EXPECT_NEAR(SourceOf(old).Volume, 0.2f, 1e-4);
  _world.Step(7.5f);
  // At 8 of 10 seconds, 2 of the 4 seconds of fade out are left: half of 0.8.
  EXPECT_NEAR(SourceOf(old).Volume, 0.4f, 1e-4);

  EXPECT_EQ(_audio.CrossFade(loop, old, 4), 0) << "into itself";
  // The old sound fades from the 0.4 it has now, not from its full 0.8. After 3 of 4 seconds a
  // quarter of that is left, 0.1, while the new one has reached 0.75 of its volume of 1.
  const int32_t next = _audio.CrossFade(Sound(60), old, 4);
  _world.Step(3);
  EXPECT_NEAR(SourceOf(old).Volume, 0.1f, 1e-4) << "also past the end of a loop";
  EXPECT_NEAR(SourceOf(next).Volume, 0.75f, 1e-4);
  _world.Step(1);
  EXPECT_FALSE(AudioManager::IsIdValid(old));
  EXPECT_NEAR(SourceOf(next).Volume, 1, 1e-4);

  // Gets the source that the first sound gave back. After 3 seconds it is past its fade in and 7
  // seconds from its end, so the full 0.8 is due.
  const int32_t again = _audio.PlayAudioEvent(loop);
  _world.Step(3);
  EXPECT_NEAR(SourceOf(again).Volume, 0.8f, 1e-4) << "nothing is left of the fade";
}

TEST_F(AudioTest, ThePlayersSettingSilencesSoundsButNoMusic) {
  int changes = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SoundSettingChanged, [&changes] { changes++; });
  _audio.SetSoundSettingOn(false);
  // Setting the same value again must not fire the event, hence one change below.
  _audio.SetSoundSettingOn(false);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(_audio.PlayAudioEventOneOff(Sound(1)), 0);
  EXPECT_EQ(_audio.PlayAudioEvent(Sound(1)), 0);
  const int32_t music = _audio.PlayAudioEvent(Sound(60), AudioManager::Kind::Music);
  EXPECT_NE(music, 0);
  AudioManager::MuteAudio(music, AudioManager::Fading::OverASecond);
  // 1.2 seconds, a little more than the one second that muting and unmuting take.
  _world.Step(2, 0.6f);
  EXPECT_FALSE(SourceOf(music).IsPlaying());
  AudioManager::UnmuteAudio(music);
  _world.Step(2, 0.6f);
  EXPECT_NEAR(SourceOf(music).Volume, 1, 1e-4);

  // A new manager has to load the setting from the local data, as nothing else of the old one is
  // left.
  AudioManager::Destroy();
  EXPECT_FALSE(AudioManager::Instance().IsSoundSettingOn()) << "kept on the device";
  // Needed for the tap, which is refused while the setting is off.
  AudioManager::Instance().SetSoundSettingOn(true);
  AudioManager::Instance().PlayGenericUiTapSound();
  EXPECT_THAT(AudioManager::Instance().ListActiveSources(), testing::HasSubstr("Sfx_Tap"));
}

TEST_F(AudioTest, OneTrackPlaysAtATimeAndWaitsInSilenceWhileThePlayerWantsNone) {
  GlobalMusicPlayer& player = GlobalMusicPlayer::Instance();
  const auto menu = Sound(60), battle = Sound(30);
  const int32_t first = player.PlayMusic(menu, 1);
  EXPECT_EQ(player.PlayMusic(menu, 1), first) << "the same track goes on";
  const int32_t second = player.PlayMusic(battle, 1);
  EXPECT_NE(second, first);
  // Longer than the fade of one second, so the first track has been released by now.
  _world.Step(2, 0.6f);
  EXPECT_FALSE(AudioManager::IsIdValid(first));

  player.SetMusicSettingOn(false);
  _world.Step(2, 0.6f);
  EXPECT_FALSE(SourceOf(second).IsPlaying());
  // A track asked for while music is off still gets a number and a source, but stays silent until
  // the setting comes back.
  const int32_t third = player.PlayMusic(menu, 1);
  // Switching music off and on around something else must not override the player's own setting.
  for (const bool isEnabled : {false, true}) player.EnableMusic(isEnabled);  // as around an advertisement
  _world.Step(2, 0.6f);
  EXPECT_FALSE(SourceOf(third).IsPlaying());
  player.SetMusicSettingOn(true);
  _world.Step(2, 0.6f);
  EXPECT_TRUE(SourceOf(third).IsPlaying());

  player.StopMusic(1);
  EXPECT_FALSE(player.IsPlayingMusic());
  _world.Step(2, 0.6f);
  EXPECT_FALSE(AudioManager::IsIdValid(third));
}

TEST_F(AudioTest, WhatFadesUnheardGivesItsSourceBack) {
  GlobalMusicPlayer& player = GlobalMusicPlayer::Instance();
  player.SetMusicSettingOn(false);
  const int32_t music = player.PlayMusic(Sound(60), 1), brief = _audio.PlayAudioEvent(Sound(0.5f));
  player.StopMusic(1);
  // The clip lasts 0.5 seconds and the fade 1. UpdateFade takes a source that no longer plays as
  // faded, so Release is called with the number although the fade's time isn't up.
  AudioManager::Stop(brief, 1, &AudioManager::Release);  // it ends before
  _world.Step(3, 0.4f);
  EXPECT_FALSE(AudioManager::IsIdValid(music));
  EXPECT_FALSE(AudioManager::IsIdValid(brief));
}

TEST_F(AudioTest, TheMusicOfASceneComesAgainAfterAPause) {
  auto& music = _world.AddObject("Scene").Add<PlayLevelMusicDelayedLoop>();
  music.Music = Sound(10);
  music.LoopDelay = 5;
  EventDelegate::OnRequestToPlayLevelMusic();
  const auto isHeard = [this] { return Engine::Contains(_audio.ListActiveSources(), "[Playing]"); };
  // The track ends at 10 seconds and the pause at 15, so 12 falls into the silence and 17 into the
  // second round.
  _world.Step(12, 1);
  EXPECT_FALSE(isHeard());
  _world.Step(5, 1);
  EXPECT_TRUE(isHeard());
  EventDelegate::OnRequestToStopLevelMusic();
  // Twice as long as a round of 10 + 5 seconds, so a repeat that was still waiting would have
  // begun.
  _world.Step(30, 1);
  EXPECT_FALSE(isHeard());
}

TEST_F(AudioTest, WhatCanBeUsedAnswersATapWithASound) {
  _world.AddObject("Sounds").Add<InterfaceSounds>();
  auto& canvas = _world.AddObject("Screen").Add<Engine::Canvas>();
  Engine::SceneObject& child = canvas.Owner().AddChild("Button");
  child.Add<Engine::Image>();
  Engine::RectOf(child).SetSize({200, 200});
  auto& button = child.Add<Engine::Button>();
  const auto sounds = [&] {
    Engine::Tap(button);
    const bool isHeard = Engine::Contains(_audio.ListActiveSources(), "Sfx_Tap");
    // Ten seconds let the tap sound end, so that the next check doesn't hear this one.
    _world.Step(2, 5);
    return isHeard;
  };
  _world.Step();
  EXPECT_TRUE(sounds());
  button.SetInteractable(false);
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(_world);
  const Engine::Vector2 place = Engine::RectOf(child).WorldRectangle().Centre();
  // Pressed by its place on the screen, as a finger would, and not through the button itself.
  input.Press(place);
  input.Release();
  EXPECT_THAT(_audio.ListActiveSources(), testing::Not(testing::HasSubstr("Sfx_Tap")));
}

TEST_F(AudioTest, ARandomisedSoundChoosesAmongItsClips) {
  const auto sound = New<RandomizedAudioEvent>();
  AudioSource& source = _world.AddObject("Source").Add<AudioSource>();
  sound->Play(source, 0);
  EXPECT_FALSE(source.IsPlaying()) << "without clips";
  for (const char* name : {"a", "b", "c"}) sound->Clips.push_back(New<Engine::AudioClip>(name, 1.0f));
  sound->Pitch = {0.5f, 0.6f};
  const auto play = [&] {
    std::string played;
    for (int i = 0; i < 3; i++) {
      sound->Play(source, 0);
      played += source.Clip->Name;
    }
    return played;
  };
  sound->ClipPlayMode = RandomizedAudioEvent::PlayMode::Sequence;
  // The counter runs on between the two calls: 0 to 5, modulo 3, gives the list twice.
  EXPECT_EQ(play() + play(), "abcabc");
  EXPECT_GE(source.Pitch, 0.5f);
  EXPECT_LE(source.Pitch, 0.6f);
  sound->ClipPlayMode = RandomizedAudioEvent::PlayMode::RandomOrder;
  // Three draws use up one round exactly, so each call of play begins a new one and must hold each
  // clip once, in whatever order.
  for (int round = 0; round < 5; round++) EXPECT_THAT(play(), testing::UnorderedElementsAre('a', 'b', 'c'));
}

}  // namespace
}  // namespace Zal
