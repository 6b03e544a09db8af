// The emblem of an alliance: three coloured pieces over one another, which one number names.
//
//   fields("_icon", _icon);              // a Ref<GuildIcon>
//   _icon->Show(profile->GuildIconId);
#pragma once
#include <array>

#include "data/records/social/social_resource_data.h"
#include "engine/scene/random.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// From the lowest one to the highest.
enum class GuildIconLayer { Background, Pattern, Emblem };

// Which pieces and which of their colours: a byte for each, the lowest first.
struct GuildIconInfo {
  struct Piece {
    int32_t Asset = 0;
    int32_t Colour = 0;
    bool operator==(const Piece&) const = default;
  };
  static constexpr size_t LAYERS = 3;

  GuildIconInfo() = default;
  explicit GuildIconInfo(int64_t iconId);
  int64_t ToIconId() const;
  // A background alone is none.
  bool IsValid() const {
    return Of(GuildIconLayer::Pattern).Asset != 0 || Of(GuildIconLayer::Emblem).Asset != 0;
  }
  static GuildIconInfo MakeRandom(Engine::Random& random);

  const Piece& Of(GuildIconLayer layer) const { return Pieces[size_t(layer)]; }
  std::array<Piece, LAYERS> Pieces;
};

// What there is to choose from. The first pattern and the first emblem are none at all.
Ptr<IconElementsList> GuildIconElements(GuildIconLayer layer);

class GuildIcon : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Pieces that this game doesn't have become the first ones.
  void Show(int64_t iconId);
  int64_t IconId() const { return _iconId; }

 private:
  std::array<Engine::Ref<PreviewImageLoader>, GuildIconInfo::LAYERS> _layers;
  int64_t _iconId = -1;
};

}  // namespace Zal
