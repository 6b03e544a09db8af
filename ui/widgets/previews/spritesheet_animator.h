// Plays a texture that holds a grid of frames on an image. All animators with the same parameters run in step,
// and cost as much as one.
//
//   _animator->Parameters = {.Texture = sheet, .Rows = 4, .Columns = 4, .RowHeight = 64, .ColumnWidth = 64,
//                            .FrameCount = 14, .TimeScale = 0.5f};         // before it becomes active
#pragma once
#include "engine/interface/image.h"
#include "engine/rendering/sprite.h"

namespace Zal {

class SpritesheetAnimator : public Engine::Component {
 public:
  struct SpritesheetParams {
    void Describe(Engine::Fields& fields);
    // The number of loops is that of the animator that came first.
    bool IsSameAnimation(const SpritesheetParams& other) const;
    // From left to right, then from top to bottom.
    Engine::Rectangle Cell(int32_t index) const;

    Engine::Ptr<Engine::Texture> Texture;
    int32_t Rows = 0, Columns = 0;
    int32_t RowHeight = 0, ColumnWidth = 0;  // in pixels
    int32_t FrameCount = 0;
    float TimeScale = 1;  // frames of the sheet in each frame of the game
    // After so many, the event SpriteAnimationLoopIsDone is raised every frame.
    int32_t NumberOfPlayingLoops = std::numeric_limits<int32_t>::max();
  };

  void Describe(Engine::Fields& fields) override;
  SpritesheetParams Parameters;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Engine::Ref<Engine::Image> _image;
};

}  // namespace Zal
