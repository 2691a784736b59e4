// What the wardrobe's red dot costs, which is judged anew after each change in the bag.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/features/wardrobe/XUTFashionEquip.h"
#include "client/items/OwnThings.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "core/EPD.h"
#include "engine/objects/Scene.h"
#include "sandbox/world/GameData.h"
#include "tests/client/world/entities/FakeBody.h"

namespace client {

namespace {

// A hundred things in the bag, ten of them looks that he owns and has used as often as he can. Under 3 µs.
void JudgeDot(benchmark::State& state) {
    constexpr int festivalDress = 21301, festivalModel = 611;
    OpenPackage();
    sandbox::GameData::LoadTables();
    FakeBody::Provide();
    {
        XMainPlayer player;
        XObjectManager::SP().SetMainPlayer(&player);
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        player.DynSet(EPD::PROP_ACTOR_BAG_GRID_COUNT, 100);
        for (int place = 0; place < 100; ++place)
            player.ItemManager().SetItem(XItemManager::Bag, place,
                                         std::make_shared<XUserItem>(uint16_t(place % 10 ? 40001 : festivalDress)));
        const std::vector<SAlmirahSystemInitDressesDataResp::consumeArray_t> clothes{
            {.nModelId = festivalModel, .nItemId = festivalDress, .nCount = Looks::MaxActivateCount}};
        XEquipManager::SP().HandleInitDressesDataResp(clothes, {}, {}, {});
        XUTFashionEquip wardrobe;
        for (auto _ : state)
            wardrobe.CheckRed();
    }
    Scene::Clear();
    Managers::DestroyAll();
}
BENCHMARK(JudgeDot)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
