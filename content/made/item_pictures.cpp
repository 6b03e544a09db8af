#include "content/made/item_pictures.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "content/made/item_models.h"
#include "engine/painter/scenery.h"

namespace Zal {

using Engine::Colour;
using Engine::Vector3;

namespace {

constexpr int SIZE = 256, RIM = 6;

// Bright, and darker towards the foot, so that the picture has weight.
void Shade(Engine::Mesh& model) {
  const auto [low, high] = std::ranges::minmax(model.Vertices, {}, &Vector3::Y);
  const float height = std::max(high.Y - low.Y, 0.01f);
  for (size_t i = 0; i < model.Vertices.size(); i++) {
    const float light = 1.02f + 0.3f * (model.Vertices[i].Y - low.Y) / height;
    Colour& colour = model.Colours[i];
    colour = {colour.R * light, colour.G * light, colour.B * light, colour.A};
  }
}

// Seen from a little above, as large as the picture allows.
Engine::Ptr<Engine::Texture> Photograph(const Engine::Mesh& model) {
  constexpr float ANGLE = 20, MARGIN = 1 + 2.6f * RIM / SIZE;
  const Vector3 back = Vector3(0, 0.38f, -1).Normalised(), right(1, 0, 0), up = (-back).Cross(right);
  const float reach = std::tan(ANGLE / 2 * std::numbers::pi_v<float> / 180);
  Vector3 at;
  float distance = 12;
  // What is near looks larger, so that the first look only says where to stand.
  for (int look = 0; look < 3; look++) {
    float left = 1e6f, low = 1e6f, most = -1e6f, high = -1e6f;
    for (const Vector3& corner : model.Vertices) {
      const float depth = distance - (corner - at).Dot(back);
      const float x = (corner - at).Dot(right) / depth, y = (corner - at).Dot(up) / depth;
      left = std::min(left, x);
      most = std::max(most, x);
      low = std::min(low, y);
      high = std::max(high, y);
    }
    at = at + (right * (left + most) + up * (low + high)) * (distance / 2);
    distance *= std::max(most - left, high - low) / 2 * MARGIN / reach;
  }
  return Engine::PictureOf(model, at + back * distance, at, ANGLE, SIZE);
}

// A dark line around it sets it off from any ground.
void DrawOutline(Engine::Texture& picture) {
  struct Step {
    int Across, Down;
    float Share;
  };
  std::vector<Step> steps;
  for (int down = -RIM; down <= RIM; down++) {
    for (int across = -RIM; across <= RIM; across++) {
      const float share = Engine::Clamp01(RIM - std::sqrt(float(across * across + down * down)));
      if (share > 0) steps.push_back({across, down, share});
    }
  }
  // Around each pixel on the picture's own edge.
  std::vector<float> line(size_t(SIZE) * SIZE);
  const auto alphaAt = [&](int x, int y) { return picture.Pixels[(size_t(y) * SIZE + x) * 4 + 3]; };
  for (int y = RIM; y < SIZE - RIM; y++) {
    for (int x = RIM; x < SIZE - RIM; x++) {
      const int alpha = alphaAt(x, y);
      const bool isEdge = alpha > 0 && std::min({alphaAt(x - 1, y), alphaAt(x + 1, y), alphaAt(x, y - 1),
                                                 alphaAt(x, y + 1)}) < 255;
      if (!isEdge) continue;
      for (const Step& step : steps) {
        float& there = line[size_t(y + step.Down) * SIZE + x + step.Across];
        there = std::max(there, float(alpha) / 255 * step.Share);
      }
    }
  }
  constexpr uint8_t COLOUR[] = {16, 26, 48};
  for (size_t i = 0; i < line.size(); i++) {
    uint8_t* const pixel = &picture.Pixels[i * 4];
    if (line[i] <= 0 || pixel[3] == 255) continue;
    const float own = float(pixel[3]) / 255, all = own + (1 - own) * line[i];
    for (int part = 0; part < 3; part++)
      pixel[part] = uint8_t((float(pixel[part]) * own + float(COLOUR[part]) * (all - own)) / all);
    pixel[3] = uint8_t(all * 255);
  }
}

}  // namespace

Engine::Ptr<Engine::Sprite> ItemPictures::Of(const std::string& name) {
  const auto [known, isNew] = _known.try_emplace(name);
  if (!isNew) return known->second;
  const Engine::Ptr<Engine::Mesh> model = ItemModels::Find(name);
  if (!model) return nullptr;
  Shade(*model);
  const Engine::Ptr<Engine::Texture> picture = Photograph(*model);
  DrawOutline(*picture);
  picture->MakeHalves();
  known->second = Engine::New<Engine::Sprite>(name, picture, Engine::Rectangle{0, 0, SIZE, SIZE});
  return known->second;
}

}  // namespace Zal
