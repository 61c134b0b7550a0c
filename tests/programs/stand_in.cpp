// Plays an outside program, under whose name it is linked: see tests/support/stand_in.h. It writes its arguments to NAME.arguments
// and follows NAME.steps, a word to a line: "copy" FROM TO, "exit" CODE, "die", "interrupt". "$1" to "$9" in a path are the arguments.
#include <csignal>
#include <filesystem>
#include <fstream>
#include <string>

#include <unistd.h>

int main(int count, char** arguments)
{
    const std::string name = arguments[0];
    std::ofstream told{name + ".arguments"};
    for (int i = 1; i < count; ++i)
        told << arguments[i] << std::endl;

    std::ifstream steps{name + ".steps"};
    const auto next = [&] {
        std::string word;
        std::getline(steps, word);
        for (int i = 1; i < count; ++i)
            if (const auto place = word.find('$' + std::to_string(i)); place != word.npos)
                word.replace(place, 2, arguments[i]);
        return word;
    };
    for (std::string step = next(); !step.empty(); step = next()) {
        if (step == "exit")
            return std::stoi(next());
        if (step == "die")
            std::raise(SIGKILL);
        if (step == "interrupt")
            return kill(getppid(), SIGINT);
        const std::filesystem::path from = next(), to = std::filesystem::absolute(next());
        create_directories(to.parent_path());
        copy(from, to, std::filesystem::copy_options::overwrite_existing | std::filesystem::copy_options::recursive);
    }
}
