/*
 * Writes small XML templates and scenes into a temporary folder, lets the game load them through
 * Assets and compares the resulting objects with the text. Post offers a field of each kind that
 * the tests set from attributes, and its registration lets the XML name it as an element. Template
 * tests copy by name and look at the result at once, whereas scene tests step the game after
 * loadScene before they look. Faults in the XML are gathered by a FaultCatcher, which has to exist
 * before the faulty load.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Assets.h"
#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"

namespace {

struct Post : Component {
    static auto fields() {
        // The strings are the attribute names in the XML. A label passes through its setter, the
        // others go straight into the member.
        return Fields{field("height", &Post::height), field("label", &Post::setLabel), field("lamp", &Post::lamp),
                      field("names", &Post::names),   field("glow", &Post::glow),      field("path", &Post::path),
                      field("next", &Post::next)};
    }
    void setLabel(std::string_view text) { label = text; }
    // Keeps what onCreate saw, since a later look at lamp could not tell whether it was set in
    // time.
    void onCreate() override { lampWasThere = static_cast<bool>(lamp); }
    float height = 1;
    std::string label, path;
    Ref<Object> lamp;
    Ref<Post> next;
    std::vector<std::string> names;
    Curve glow;
    bool lampWasThere = false;
};
const Registered<Post> registered{"Post"};

struct TemplateTest : testing::Test {
    TemplateTest() {
        // An ofstream creates no folders, so scenes has to exist before write() is called. Both
        // folder and game are initialised before this body runs, although they are declared
        // further down.
        std::filesystem::create_directories(folder / "scenes");
        game.provide(std::make_unique<Assets>(folder));
    }
    ~TemplateTest() override { std::filesystem::remove_all(folder); }
    void write(std::string_view name, std::string_view text) { std::ofstream(folder / name) << text; }

    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("vantra-template-" + std::to_string(::getpid()));
    Game game;
};

TEST_F(TemplateTest, ACopyHasItsFieldsBeforeItIsCreated) {
    write("Post.xml", R"(<object name="Post" tag="Sign" position="3 0 0" active="no">
        <Post height="2.5" label="hello" lamp="arm/lamp" names="fox, wolf" glow="0:1 1:0"/>
        <object name="arm" position="0 1 0"><object name="lamp" active="no"/></object>
    </object>)");
    Object* copy = game.part<Templates>().copy("Post"_template);
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->name(), "Post(Clone)");
    EXPECT_EQ(copy->tag(), "Sign");
    // The position and active="no" of the template's root do not carry over: the copy stands at
    // zero, and onCreate has run, which it would not on a hidden object. The tag does carry over.
    EXPECT_EQ(copy->transform().position(), vec3(0));
    const Post& post = *copy->get<Post>();
    EXPECT_EQ(post.height, 2.5f);
    EXPECT_EQ(post.label, "hello");
    EXPECT_EQ(post.names, (std::vector<std::string>{"fox", "wolf"}));
    // The curve falls from 1 at 0 to 0 at 1, so halfway it gives 0.5.
    EXPECT_EQ(post.glow.at(0.5f), 0.5f);
    EXPECT_TRUE(post.lampWasThere);
    EXPECT_FALSE(post.lamp->isShown());
}

TEST_F(TemplateTest, NestedTemplatesAreChangedByPath) {
    write("Post.xml", R"(<object name="Post"><object name="board"><Post height="2" label="old"/></object></object>)");
    // The change applies to the left copy alone and only to the label, so the height of 2 from
    // Post.xml remains.
    write("Pair.xml", R"(<object name="Pair">
        <object name="left" template="Post" position="-1 0 0"><at path="board"><Post label="new"/></at></object>
        <object name="right" template="Post"/>
    </object>)");
    Object* pair = game.part<Templates>().copy("Pair"_template);
    ASSERT_TRUE(pair);
    EXPECT_EQ(pair->child("left/board")->get<Post>()->label, "new");
    EXPECT_EQ(pair->child("left/board")->get<Post>()->height, 2);
    EXPECT_EQ(pair->child("right/board")->get<Post>()->label, "old");
}

TEST_F(TemplateTest, AComponentWithANameIsAChild) {
    // A component element with a name makes a child object that carries the component. Name,
    // position, alpha and active then go to the object, height and path to the component, and the
    // root itself gets no Post.
    write("Post.xml", R"(<object name="Post"><Post name="board" position="0 2 0" alpha="0.5" height="3" path="up">
        <Post name="lamp" active="no"/></Post></object>)");
    Object* post = game.part<Templates>().copy("Post"_template);
    ASSERT_TRUE(post && post->child("board/lamp"));
    EXPECT_EQ(post->child("board")->get<Post>()->height, 3);
    EXPECT_EQ(post->child("board")->get<Post>()->path, "up");
    EXPECT_EQ(post->child("board")->transform().position(), vec3(0, 2, 0));
    EXPECT_EQ(post->child("board/lamp")->transform().worldAlpha(), 0.5f);
    EXPECT_FALSE(post->child("board/lamp")->isShown());
    EXPECT_FALSE(post->get<Post>());
}

TEST_F(TemplateTest, EveryFaultNamesItsFileAndLine) {
    write("Bad.xml",
          "<object name=\"Bad\">\n<Pots/>\n<Post hight=\"1\"/>\n<Post height=\"tall\"/>\n"
          "<object template=\"Nowhere\"/>\n<at path=\"missing\"/>\n<Post name=\"one\" next=\"../bare\"/>\n"
          "<object name=\"bare\"/>\n</object>");
    write("Broken.xml", "<object>\n<object>\n</object>");
    write("Self.xml", "<object name=\"Self\"><object template=\"Self\"/></object>");
    FaultCatcher faults;
    // Faults inside a readable template are reported and still leave a copy, even when it contains
    // itself. Broken.xml lacks a closing tag and gives none.
    EXPECT_TRUE(game.part<Templates>().copy("Bad"_template));
    game.part<Templates>().copy("Bad"_template);  // the same faults are reported only once
    EXPECT_FALSE(game.part<Templates>().copy("Broken"_template));
    EXPECT_TRUE(game.part<Templates>().copy("Self"_template));
    EXPECT_FALSE(game.part<Templates>().copy("../../etc/passwd"_template));
    EXPECT_FALSE(game.part<Templates>().copy(TemplateName::fromOutside(std::string(5000, 'x'))));
    const std::string at = (folder / "Bad.xml").string();
    for (const char* expected :
         {":2: unknown component <Pots>", ":3: <Post> has no field 'hight'", ":4: 'tall' is no value for Post.height",
          ":5: there is no template 'Nowhere'", ":6: there is no object at 'missing'",
          ":7: there is no (anonymous namespace)::Post at '../bare'"})
        EXPECT_NE(faults.all().find(at + expected), std::string::npos) << expected << "\n" << faults.all();
    // First and last occurrence are the same, so the second copy did not report it again.
    EXPECT_EQ(faults.all().find("Pots"), faults.all().rfind("Pots"));
    EXPECT_NE(faults.all().find("contains itself"), std::string::npos);
}

struct Chest : Component {
    // Makes a new object while the old scene is being cleared. It must not be left over in the
    // next scene.
    void onDestroy() override { game().world().addObject("prize"); }
};
const Registered<Chest> chest{"Chest"};

TEST_F(TemplateTest, LoadingASceneReplacesWhatDoesNotSurvive) {
    write("scenes/First.xml",
          R"(<scene><object name="stays" survives="yes"/><object name="goes"><Chest/></object></scene>)");
    // A leading slash starts at the top of the world, and ".." at the object's parent level. Both
    // paths lead to an object further down in the file, so references can only be resolved once
    // the whole scene is built.
    write("scenes/Main.xml", R"(<scene><object name="hall"><Post lamp="/lamps/one"/></object>
        <object name="yard"><Post lamp="../lamps/one"/></object>
        <object name="lamps" position="1 2 3"><object name="one"/></object></scene>)");
    game.world().loadScene("First");
    game.step();
    EXPECT_TRUE(game.world().find("goes"));
    game.world().loadScene("Main");
    game.step();
    EXPECT_TRUE(game.world().find("stays"));
    EXPECT_FALSE(game.world().find("goes"));
    EXPECT_FALSE(game.world().find("prize"));
    for (const char* name : {"hall", "yard"})
        EXPECT_EQ(game.world().find(name)->get<Post>()->lamp, game.world().find("lamps/one")) << name;
    EXPECT_EQ(game.world().find("lamps")->transform().position(), vec3(1, 2, 3));

    const FaultCatcher faults;
    // No such scene was written, so the current one has to stay, along with its name.
    game.world().loadScene("Mian");
    game.step();
    EXPECT_TRUE(game.world().find("hall"));
    EXPECT_EQ(game.world().sceneName(), "Main");
    EXPECT_NE(faults.all().find("scenes/Mian"), std::string::npos);
}

}  // namespace
