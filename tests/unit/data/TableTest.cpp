/*
 * Checks how the game's tab-separated tables are read. Most tests write a small table through
 * Tables, read it with the loader that the game uses, and compare both the result and the faults
 * that were reported, which name the file and the line. Lines count from 1 and include headers and
 * empty lines. The last test instead reads the shipped tables and follows the ids from one table
 * to another.
 */
#include "game/core/text/Table.h"

#include <gtest/gtest.h>

#include "game/core/Language.h"
#include "game/core/mode/MatchPlan.h"
#include "game/data/ActivityConstant.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"
#include "game/data/props/PropDicDataManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/platform/StoreDataManager.h"
#include "tests/unit/data/Start.h"

namespace {

struct TableTest : testing::Test {
    Game game;
    // Needs the game above it, to which it gives the folder with the test's own tables, so the
    // order of these members matters.
    Tables tables{game};
    FaultCatcher faults;
};

TEST_F(TableTest, ReportsABrokenLineAndGoesOn) {
    tables.write("CSV/beat", "score ratio\n0 1%\nmany 2%\n40\n\n50 3%\r\n70 4%");
    const auto beats = LoadSkill::getBeatDictionary();
    ASSERT_EQ(beats.size(), 2u);  // a last line without a line feed is not read
    EXPECT_EQ(beats[1].score, 50);
    EXPECT_EQ(beats[1].ratio, "3%\r");
    EXPECT_NE(faults.all().find("CSV/beat.tsv:3: cell 1 cannot be 'many'"), std::string::npos) << faults.all();
    EXPECT_NE(faults.all().find("CSV/beat.tsv:4: there is no cell 2"), std::string::npos) << faults.all();

    EXPECT_TRUE(LoadSkill::getNameList(eLanguageEnglish).empty());
    EXPECT_NE(faults.all().find("CSV/name"), std::string::npos);
}

TEST_F(TableTest, SkillsHaveDefaultsAndUniqueKnownIds) {
    // These are the cells from the fourth one on, with only the icon and the path filled in. The
    // blank at the end starts the cell for the skill list.
    const std::string none = " _ _ _ _ _ _ _ _ _ _ _ _ _ _ icon _ _ _ path ";
    tables.write("CSV/skill", "1\n2\n3\n4\n_ 7 _" + none + "3;4\n_ 1152 _" + none + "\n_ -1 _" + none + "\n_ 7 _" +
                                  none + "\n_ 8 _ 5 0.5" + none.substr(4) + "\n");
    const auto skills = LoadSkill::getSkillDictionary("CSV/skill");
    ASSERT_EQ(skills.size(), 2u);
    const SkillData& plain = skills.at(7);
    // An empty cell does not mean 0 everywhere: ModiHit and arrowScale become 1, ModiHP becomes 0.
    EXPECT_EQ(plain.ModiHit, 1);
    EXPECT_EQ(plain.ModiHP, 0);
    EXPECT_EQ(plain.arrowScale, 1);
    EXPECT_EQ(plain.path, "path");
    EXPECT_EQ(plain.skillList, (std::vector{3, 4}));
    EXPECT_EQ(skills.at(8).ContentID, 5);
    EXPECT_EQ(skills.at(8).ModiHit, 0.5f);
    for (const char* told : {":6: skills have numbers below", ":7: skills have", ":8: 7 is there twice"})
        EXPECT_NE(faults.all().find(told), std::string::npos) << faults.all();
}

TEST_F(TableTest, AnEmptyLineStillCounts) {
    tables.write("CSV/exp", "level exp\n1 10\n\n3 30\n");
    EXPECT_EQ(LoadSkill::getExpDictionary(), (std::map<int, float>{{1, 10}, {3, 30}}));
    // The key is the position below the four headers, not the number in the second cell. The row
    // with 9 is the third, counting the empty line, and so gets key 3.
    tables.write("CSV/skillcontent", "1\n2\n3\n4\n_ 1 _ one _ _ _\n\n_ 9 _ three _ _ _\n");
    const auto contents = LoadSkill::getSkillContentt("CSV/skillcontent");
    EXPECT_EQ(contents.size(), 2u);
    EXPECT_EQ(contents.at(3).name, "three");
}

TEST_F(TableTest, AMaskNamesSkillsFamiliesAndGroups) {
    // Haste1 and Haste2 form a family that a mask can name as Haste.
    tables.write("CSV/skill", "1\n2\n3\n4\nBounce 16\nHaste1 31\nHaste2 85\n");
    tables.write("CSV/mask", "1\n2\n3\n4\nwalls _ _ 16\n_ 9 _ walls.Haste\n_ 36 _ _\n_ 48 _ Bonce.Haste2\n_ x _ 16\n");
    const std::map<int, std::vector<int>> masks{{9, {16, 31, 85}}, {36, {}}, {48, {85}}};
    EXPECT_EQ(LoadSkill::getSkillMask("CSV/mask"), masks);
    EXPECT_NE(faults.all().find(":8: there is no skill 'Bonce'"), std::string::npos) << faults.all();
    EXPECT_NE(faults.all().find(":9: cell 2 cannot be 'x'"), std::string::npos) << faults.all();
}

TEST_F(TableTest, ASkillIsListedAsOftenAsItsWeight) {
    // The first line names the skill of each column, and a cell says how often to list it. In row
    // 1 skill 5 has weight 2 and comes twice, and skill 7 has weight 0 and is left out. The
    // weights of 3 under word and 9 add nothing, nor does the line without a key. Unlike in the
    // table of beats, a last line without a line feed counts.
    tables.write("CSV/weights", "key 5 181 7 word 9\nnot read\n1 2 1 0 3 3\n_ 1 1 1\n2 _ _ 1");
    const auto inMode = [&](EModeType mode) {
        MatchPlan::set({.mode = mode});
        return LoadSkill::getSkillWeight("CSV/weights");
    };
    EXPECT_EQ(inMode(eOneLimited), (std::map<int, std::vector<int>>{{1, {5, 5}}, {2, {7}}}));
    // Skill 181 is listed in this mode but not in the one before.
    EXPECT_EQ(inMode(eOneUnlimitedRoomNew), (std::map<int, std::vector<int>>{{1, {5, 5, 181}}, {2, {7}}}));
}

TEST_F(TableTest, UselessSkillsAreNotOffered) {
    // All three skills have weight 1, so whatever is missing below was left out because of the
    // match plan.
    tables.write("CSV/weights", "key 5 124 401\nnot read\n1 1 1 1");
    const auto offered = [](bool isOnline, EModeType mode = eOneUnlimited) {
        MatchPlan::set({.mode = mode, .isOnline = isOnline});
        return LoadSkill::getSkillWeight("CSV/weights").at(1);
    };
    EXPECT_EQ(offered(false), (std::vector<int>{5, 124, 401}));
    EXPECT_EQ(offered(true, eOneUnlimitedNew), (std::vector<int>{5, 401})) << "only at home there is another spin";
    EXPECT_EQ(offered(true, eOneUnlimited), (std::vector<int>{5})) << "nobody comes back into such a room";
}

TEST_F(TableTest, TheFirstLineOfAPropInUseCounts) {
    // The fifth cell says whether a prop is in use: prop 9 has 0 there and is not listed. Of the
    // two lines for 401 the first wins. The doubled blank makes an empty cell in front of gold.
    tables.write("CSV/prop_config", "header\n401 1 Coins 1 1  gold \n401 1 Other 1 1 other\n9 1 Off 1 0 off");
    auto& props = *PropDicDataManager::Instance();
    EXPECT_EQ(props.GetAllPropItems().size(), 1u);
    EXPECT_EQ(props.getPropDicItemOfKey(401).propName, "Coins");
    // Asking for a prop that is not listed still gives an item, with this sprite as a stopgap.
    EXPECT_EQ(props.getPropDicItemOfKey(9).propSprite, "weizhi");
}

/// Reads every shipped table as the game does: none may have a line that the game cannot use.
TEST(ShippedTables, AreWholeAndFitTogether) {
    Game game;
    // Has to exist before the first table is read, so that the check at the end sees the faults of
    // all these loaders.
    FaultCatcher faults;
    const auto& heroes = LoadSkill::getSkinConfigList();
    const auto skills = LoadSkill::getSkillDictionary("CSV/skill");
    const auto contents = LoadSkill::getSkillContentt("CSV/skillcontent");
    EXPECT_EQ(heroes.front().id, 1);
    EXPECT_EQ(LoadSkill::getExpDictionary().size(), 24u);
    EXPECT_EQ(LoadSkill::getExpDictionaryb().size(), 24u);
    EXPECT_GE(LoadSkill::getNameList(eLanguageEnglish).size(), 300u);
    EXPECT_EQ(LoadSkill::getAIAttribute().size(), 25u);
    EXPECT_EQ(LoadSkill::getAIAttributeb().size(), 25u);
    EXPECT_FALSE(LoadSkill::GetSensitiveWord().empty());
    EXPECT_FALSE(LoadSkill::getMonstersDictionary().empty());
    EXPECT_FALSE(LoadSkill::getSkillMask("CSV/skillmask").empty());
    EXPECT_FALSE(StoreDataManager::Instance()->getDiamondDataList().empty());
    // The scores have to rise from line to line; equal neighbours would pass.
    EXPECT_TRUE(std::ranges::is_sorted(LoadSkill::getBeatDictionary(), {}, &BeatData::score));

    const auto isHero = [&](int id) { return std::ranges::find(heroes, id, &SkinItemConfig::id) != heroes.end(); };
    for (const auto& [id, skill] : skills) EXPECT_TRUE(contents.contains(skill.ContentID)) << "texts of skill " << id;
    for (const int skill : LoadSkill::getAISkill()) EXPECT_TRUE(skills.contains(skill)) << "skill of bots " << skill;
    for (const auto& hero : heroes) {
        for (std::string_view part : split(hero.skillIds, ';')) {
            int skill = 0;
            // An empty part is fine, as in a hero without skills or a list that ends in a
            // semicolon. Anything else must be a number that the skill table knows.
            EXPECT_TRUE(part.empty() || (parse(part, skill) && skills.contains(skill))) << part << " of " << hero.name;
        }
    }
    for (const PropDicItem& prop : PropDicDataManager::Instance()->GetAllPropItems())
        EXPECT_TRUE(prop.propType != ActivityConstant::SKIN_ROLE_TYPE || isHero(prop.propId)) << "prop " << prop.propId;
    for (const auto& piece : SkinHeroPieceDicManager::Instance()->GetAllSkinHeroPieceDicItems()) {
        EXPECT_TRUE(isHero(piece.skinId)) << "built from pieces " << piece.pieceId;
        EXPECT_EQ(PropDicDataManager::Instance()->getPropDicItemOfKey(piece.pieceId).propType,
                  ActivityConstant::SKIN_PROP_SP_TYPE);
    }
    EXPECT_EQ(faults.all(), "");
}

}  // namespace
