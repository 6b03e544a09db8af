#include "data/framework/own_data.h"

namespace Zal {
namespace {

constinit thread_local OwnData* latest = nullptr;

}  // namespace

OwnData::OwnData(AssetsManager& assets, RunningGame& game, DataManager* manager)
    : Assets(assets), Game(game), Manager(manager), _outer(latest) {
  latest = this;
}

OwnData::~OwnData() { latest = _outer; }

OwnData* OwnData::OfThisThread() { return latest; }

}  // namespace Zal
