// What the client knows of the treasure hunt: what the last one brought, the storehouse in which all finds wait for the
// player, who else found what, and what his points buy. Scripts feed it with what the server says
// (content/luas/HuntTreasure.lua); the treasure window (5135) shows it.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/core/data/NewDictionary.h"
#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"
#include "protocol/HuntTreasure.h"
#include "tables/XCfgHuntShop.h"
#include "tables/XCfgHuntType.h"

namespace client {

class XLuaRow;

// The pages of the treasure window: where one hunts, the points shop, the storehouse, and what a hunt has brought.
enum class ETreasurePage { TreasurePage, ScorePage, BagPage, TreasureShowPage };

class XTreasureManager : public XSingleton<XTreasureManager> {
    DESCRIBED(XTreasureManager, Object)

public:
    using Item = std::shared_ptr<XUserItem>;
    // As scripts have it; none is possible.
    template <class T>
    using Message = std::shared_ptr<T>;

    // Rows of the table HuntType.
    enum HuntKind { Single = 1, Multiple = 2, Unpaid = 3 }; // the last one takes a free hunt, or else a map

    // Somebody found a thing.
    struct logData {
        std::string date, name; // as they were sent
        uint16_t id = 0;        // of the thing

        static void Describe(ClassBuilder<logData>& self);
    };
    using News = std::vector<logData>;
    using Reward = SHuntTreasureHuntTreasureResp::data_t;

    void Init() {}
    // When another character comes.
    void ClearData();

    // --- Hunts ---
    const XCfgHuntType* GetHuntData() const { return m_huntType; } // the player's last one; none at first
    int GetHuntMapCount() const;                                   // in his bag
    // Sends him hunting. Instead of a single hunt he takes one without yuanbao if he can. False when he has too little.
    bool Hunt(int kind);
    void HuntTreasureResp(const Message<SHuntTreasureHuntTreasureResp>& message);
    const std::vector<Reward>& GetRewardItemList() const { return m_rewardList; }
    void FreeTimeTreasure(const Message<SHuntTreasureSendFreeHuntTreasure>& message);
    uint8_t FreeTime = 0; // hunts that cost nothing today

    // --- The storehouse. Places count from 0; what is taken out leaves a gap until it is tidied. ---
    void HandleInitBag(const Message<SHuntTreasureInitBag>& message);
    void DelItem(uint64_t seriesID);
    Item GetItembyPos(int pos) const;
    int GetItemListCount() const { return static_cast<int>(m_treasurePackList.size()); }
    bool HasSomeItemInTreasureBag() const { return !m_treasurePackList.empty(); }
    // As many as his bag has room for. Their answers come one by one; after the last one it is tidied.
    void BatchGetItem();
    void DoTidyBag();

    // --- News ---
    void UpdateTreasureNews(const Message<SHuntTreasureHuntTreasureNews>& message);
    void UpdateTreasureExNewsLog(const Message<SHuntTreasureHuntJiFenExNews>& message); // of what points have bought
    const News& GetHuntTreasureNews() const { return m_huntTreasureNews; }
    const News& GetHuntTreasureExNews() const { return m_huntTreasureExNews; }

    // --- What points buy ---
    // By their itemType, in the order of the table; none that aren't for his class, or not yet.
    using Goods = std::vector<std::pair<uint16_t, std::vector<const XCfgHuntShop*>>>;
    void InitialCfg(); // he is another one, or has risen
    const Goods& GetCfgList() const { return m_cfgList; }
    static bool CanAfford(const XCfgHuntShop& good);

    // --- Red dots ---
    // Also tells whether he has maps.
    void CheckShowIconTip();
    // All of them, as they are dark with each new character.
    void ShowAllDots();
    bool hasShowTips = false;      // he has seen all that lies in the storehouse
    bool hasShowScoreTips = false; // his points buy nothing

    // --- For scripts alone ---
    std::string m_texName;
    void SetTexName(const std::string& name) { m_texName = name; }
    void InsertDataToList(const Reward&) {}
    void SetHuntFree(bool isFree) { m_isHuntFree = isFree; }
    bool IsHuntFree() const { return m_isHuntFree; }

private:
    void ShowDot();
    bool CanAffordSomething() const;

    // As scripts see rows.
    using ScriptRow = std::shared_ptr<XLuaRow>;
    void SetScriptHunt(const ScriptRow& kind);
    ScriptRow ScriptHunt() const;
    NewDictionary ScriptGoods() const;

    std::map<int, Item> m_treasurePackList;
    std::vector<Reward> m_rewardList;
    News m_huntTreasureNews, m_huntTreasureExNews;
    Goods m_cfgList;
    const XCfgHuntType* m_huntType = nullptr;
    int mGetCount = 0;    // things that were asked for together; 0 when all have come
    int mHasGetCount = 0; // of them have come
    bool m_isHuntFree = false;
};

} // namespace client
