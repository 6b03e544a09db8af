#include "ui/widgets/images/arena_stars.h"

#include <algorithm>
#include <utility>

#include "ui/widgets/template_parts.h"

namespace Zal {

void ArenaStars::Describe(Engine::Fields& fields) { fields("_stars", _stars, Engine::Count{MOST}); }

void ArenaStars::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, SIDE});
  PutPart(GatherParts(*this), {}, {WIDTH, SIDE});
  for (const auto& star : _stars) PutPart(star->Owner(), {}, {SIDE, SIDE});
}

void ArenaStars::Show(int32_t count, const AssetIdentifier& icon) {
  for (size_t i = 0; i < _stars.size(); i++) {
    const bool isThere = std::cmp_less(i, count);
    _stars[i]->Owner().SetActive(isThere);
    if (!isThere) continue;
    Engine::RectOf(*_stars[i])
        .SetAnchoredX((float(i) - float(std::min<int32_t>(count, MOST) - 1) / 2) * SIDE);
    _stars[i]->LoadImageFromBundle(icon);
  }
}

}  // namespace Zal
