// What a device's service for augmented reality gives: it looks at the player's surroundings through the camera, knows where
// the device is among them, and shows them behind whatever else is in the scene. Each device has its own.
//
//   world.Get<ArDevice>().Service = std::make_shared<Room>(world);      // the application or a test
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "engine/rendering/camera.h"
#include "engine/tasks/task.h"

namespace Zal {

enum class ArSessionState {
  None,  // nobody has asked yet, or it couldn't be found out
  Unsupported,
  CheckingAvailability,
  NeedsInstall,
  Installing,
  Ready,
  SessionInitializing,  // or it has lost its way
  SessionTracking
};

// What services look for in a picture, since nobody can have both: how the whole of it looks, or each light in it.
enum class LightKnowledge { Basic, Detailed };

// What one picture of the camera tells of the light. Services know more or less of it.
struct LightEstimate {
  std::optional<float> Brightness;         // of the whole picture, from 0 to 1
  std::optional<float> ColourTemperature;  // in kelvins
  std::optional<Engine::Colour> ColourCorrection;

  // --- Detailed
  std::optional<Engine::Vector3> MainLightDirection;
  std::optional<Engine::Colour> MainLightColour;  // as light adds up, and π for white
  std::optional<float> MainLightLumens;           // 1 for usual light
  // What comes from all around, as spherical harmonics: red, green and blue of each. The first is the same everywhere.
  std::optional<std::array<Engine::Vector3, 9>> Ambience;
};

// A level surface in the surroundings, such as the floor or a table.
struct ArPlane {
  Engine::Vector3 Position;  // of its middle
  Engine::Vector2 Bounds;    // its width and depth
};

class ArService {
 public:
  virtual ~ArService() = default;

  virtual ArSessionState State() const = 0;
  // Both end when State says what has come of it.
  virtual Engine::Task<> CheckAvailability() = 0;
  virtual Engine::Task<> Install() = 0;

  // --- A session. The camera moves as the player moves the device.
  virtual void Begin(Engine::Camera& camera) = 0;
  virtual void End() = 0;
  // Raised for each picture of the camera.
  Engine::Event<const LightEstimate&> FrameReceived;
  LightKnowledge WantedLight = LightKnowledge::Detailed;
  // What it has recognised in the surroundings, in the scene's places.
  virtual const std::vector<Engine::Vector3>& Points() const = 0;
  virtual std::vector<ArPlane> Planes() const { return {}; }

  // Whether things of the surroundings can hide what stands behind them, and whether they do.
  virtual bool KnowsDepth() const = 0;
  virtual void SetOcclusion(bool isOn) = 0;
  virtual bool HasOcclusion() const = 0;
};

// None on a device without a camera.
struct ArDevice {
  std::shared_ptr<ArService> Service;
};

}  // namespace Zal
